// The player's units at the lower edge of the screen.
#pragma once

#include "battle/hud/HudView.h"
#include "battle/hud/PilotPanel.h"
#include "ui/kit/RowList.h"

namespace ziz::Battle {

class PilotPanels : public HudView
{
public:
    void Update() override;
    void Finish() override;

    void SetDamageAnim(int unit) override { Tell(unit, &PilotPanel::SetDamageAnim); }
    void SetPushButtonAnim(int unit) override { Tell(unit, &PilotPanel::SetPushButtonAnim); }
    void SetSkillActiveAnim(int unit) override { Tell(unit, &PilotPanel::SetSkillActiveAnim); }


    void MarkSkillButton(int unit, ButtonMark mark) override { Tell(unit, &PilotPanel::SetTutorialPilotSkillButton, mark); }
    void MarkAttributes(bool isMarked) override;
    bool IsCancelSkillReleasePos(int unit, glm::vec2 pixel) override;

private:
    void OnShow() override;
    void ShowLevelSync();
    /// Null if it has none, as a gate.
    PilotPanel* PanelOf(int unit) const;

    template <class... Given>
    void Tell(int unit, void (PilotPanel::*what)(Given...), std::type_identity_t<Given>... given)
    {
        if (auto* panel = PanelOf(unit))
            (panel->*what)(given...);
    }

    Ref<RowList<PilotPanel>> pilots;

    FIELDS(PilotPanels, pilots)
};

}
