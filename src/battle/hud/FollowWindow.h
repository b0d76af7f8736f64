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
    void ChangeControlCharacterUI(int unit) override;
    void SetPilotFollowAmmoObject(int unit, bool isShown) override;
    void SetPilotFollowAmmoCount(int unit, int count) override;
    void SetDamageAnim(int unit) override;
    void PlaySkillActivePopup(int unit, bool isMelee, bool isShown) override;
    void StartSkillAnimation(int unit) override;

private:
    void OnShow() override;
    void OnLateUpdate() override;
    /// Null if none is led, or it has ended.
    PlayerUnit const* Led() const { return battle ? battle->units->Find(ledNumber) : nullptr; }
    bool IsLed(int unit) const { return unit == ledNumber && Led(); }
    /// In the place of the bullets.
    Task<> ShowSkill();

    int ledNumber = -1;
    bool hasAmmo = false;
    Ref<SceneObject> window, ammo, skill;
    Ref<Image> pilotIcon;
    Ref<Text> AmmoText;
    Ref<Animator> panelAnimator, panelSkillAnimator;

    FIELDS(FollowWindow, window, ammo, skill, pilotIcon, AmmoText, panelAnimator, panelSkillAnimator)
};

}
