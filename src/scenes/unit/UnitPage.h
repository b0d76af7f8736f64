// A unit's values in rows: squads and the encyclopedia share these.
#pragma once

#include "scenes/unit/SkillRow.h"
#include "ui/kit/RowList.h"
#include "ui/kit/ScreenHeader.h"
#include "ui/kit/Stars.h"

namespace ziz {

/// One of a unit's values.
class UnitValue : public Component
{
public:
    void Show(std::string name, int value, std::string_view note = {});

private:
    Ref<Text> label, number;

    FIELDS(UnitValue, label, number)
};

/// All six of a pilot.
void ShowValues(RowList<UnitValue>& rows, CharacterParameter const& pilot);

}
