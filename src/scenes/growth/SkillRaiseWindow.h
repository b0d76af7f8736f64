// A skill now and at its next level, before the player pays for it.
#pragma once

#include "app/window/GeneralWindow.h"
#include "scenes/growth/GrowingUnit.h"
#include "scenes/growth/GrowthRows.h"
#include "scenes/unit/SkillRow.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// "passive2": the kind of a skill, where its level is raised.
std::string_view RaisedKind(data::rt::SkillSlot slot);

/// Ok once the server has raised it.
class SkillRaiseWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "growth/RaiseSkill";

    void Prepare(data::rt::SkillStep step, GrowingUnit owner);

protected:
    void OnPressed(WindowResult code) override;

private:
    Task<> Raise();

    GrowingUnit unit;
    data::rt::SkillSlot slot{};
    data::rt::Price price;
    Ref<Button> held;                ///< tells more of the skill, but not at a touch
    Ref<SkillRow> skill;
    Ref<Text> kind, levelBefore, levelAfter, textBefore, textAfter;
    Ref<RowList<MaterialRow>> materials;

    FIELDS(SkillRaiseWindow, held, skill, kind, levelBefore, levelAfter, textBefore, textAfter, materials)
};

}
