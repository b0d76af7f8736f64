// What floats over the led unit: its pilot, its bullets, and what its skill does.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/content/Animator.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace ziz::Battle {

class FollowWindow : public HudView
{
public:
    void PopDamage(IDamageApplicable const& struck, DamageResult const& hit, bool isTakenByUnit) override;
    void PlaySkillActivePopup(int unit) override;
    void StartSkillAnimation(int unit) override;

private:
    void OnShow() override { window->SetActive(false); }
    void OnLateUpdate() override;
    void Take(PlayerUnit const* unit);
    void ShowAmmo();
    bool IsLed(int unit) const { return led && led->UnitNumber() == unit; }
    /// In the place of the bullets.
    Task<> ShowSkill();

    PlayerUnit const* led = nullptr;
    Ref<SceneObject> window, ammo, skill;
    Ref<Image> pilotIcon;
    Ref<Text> AmmoText;
    Ref<Animator> panelAnimator, panelSkillAnimator;

    FIELDS(FollowWindow, window, ammo, skill, pilotIcon, AmmoText, panelAnimator, panelSkillAnimator)
};

}
