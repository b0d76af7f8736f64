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

    void SetHPGauge(int unit, float share) override { Tell(unit, &PilotPanel::SetHPGauge, share); }
    void SetSkillGauge(int unit, float share) override { Tell(unit, &PilotPanel::SetSkillGauge, share); }
    void SetPlayerAnim(int unit, bool isLed) override { Tell(unit, &PilotPanel::SetPlayerAnim, isLed); }
    void SetDamageAnim(int unit) override { Tell(unit, &PilotPanel::SetDamageAnim); }
    void SetPushButtonAnim(int unit) override { Tell(unit, &PilotPanel::SetPushButtonAnim); }
    void SetSkillActiveAnim(int unit) override { Tell(unit, &PilotPanel::SetSkillActiveAnim); }
    void SetCoolTimeAnim(int unit, bool isCooling) override { Tell(unit, &PilotPanel::SetCoolTimeAnim, isCooling); }

    void SetZurSkillGauge(int unit, float share) override { Tell(unit, &PilotPanel::SetZurSkillGauge, share); }
    void SetZurSkillActiveAnim(int unit, bool isActive) override { Tell(unit, &PilotPanel::SetZurSkillActiveAnim, isActive); }
    void SetExpandWeaponSkillGauge(int unit, int weapon, float share) override { Tell(unit, &PilotPanel::SetExpandWeaponSkillGauge, weapon, share); }
    void SetExpandWeaponActiveAnim(int unit, int weapon, bool isActive) override { Tell(unit, &PilotPanel::SetExpandWeaponActiveAnim, weapon, isActive); }
    void ShowBarrierGauge(int unit, bool isShown, bool) override { Tell(unit, &PilotPanel::ShowBarrierGauge, isShown); }
    void SetBarrierGauge(int unit, float share) override { Tell(unit, &PilotPanel::SetBarrierGauge, share); }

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
