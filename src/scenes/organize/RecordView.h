// The squad with which somebody set a record. It can only be looked at, and reported.
#pragma once

#include "app/scene/argument/OrganizeSceneArgument.h"
#include "scenes/organize/TeamPower.h"
#include "scenes/organize/UnitData.h"
#include "ui/kit/ScreenHeader.h"

namespace ziz {

class RecordView : public Component
{
public:
    /// The argument has a squad.
    void Prepare(OrganizeSceneArgument const& argument);

private:
    Task<> Report();

    std::shared_ptr<TIMEATTACK_REPORT_REQ> report;
    Ref<ScreenHeader> header;
    Ref<TeamPower> power;
    std::vector<Ref<UnitData>> places;
    Ref<Text> recordText, staminaText;
    Ref<Button> reportButton;

    FIELDS(RecordView, header, power, places, recordText, staminaText, reportButton)
};

}
