// A skill now and at its next level, before the player pays for it.
#pragma once

#include "app/window/GeneralWindow.h"
#include "scenes/growth/GrowthRows.h"
#include "scenes/unit/SkillRow.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// "passive2": the kind of a skill, where its level is raised.
std::string_view RaisedKind(data::rt::SkillSlot slot);

/// Ok if he can.
class SkillRaiseWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "growth/RaiseSkill";

    /// `refusal`: why the unit's skills can't be raised now, which the player is told when he wants to. Empty: they can.
    void Prepare(data::rt::SkillStep step, std::string refusal);

protected:
    void OnPressed(WindowResult code) override;

private:
    Task<> Pay();

    std::string refusal;
    data::rt::Price price;
    Ref<Button> held;                ///< tells more of the skill, but not at a touch
    Ref<SkillRow> skill;
    Ref<Text> kind, levelBefore, levelAfter, textBefore, textAfter;
    Ref<RowList<MaterialRow>> materials;

    FIELDS(SkillRaiseWindow, held, skill, kind, levelBefore, levelAfter, textBefore, textAfter, materials)
};

}
