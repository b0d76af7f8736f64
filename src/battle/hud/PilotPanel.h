// One of the player's units at the lower edge of the screen: how it is, and what is ready.
#pragma once

#include "battle/hud/BarrierGauge.h"
#include "battle/hud/RechargeIcon.h"
#include "battle/hud/SkillButton.h"
#include "platform/ui/CanvasGroup.h"

namespace ziz::Battle {

class PilotPanel : public Component
{
public:
    void Show(BattleContext& battle, PlayerUnit const& unit);
    int UnitNumber() const { return unitNumber; }

    void SetHPGauge(float share);
    void SetSkillGauge(float share);
    void SetPlayerAnim(bool isLed) { leading->SetActive(isLed); }
    void SetDamageAnim() { Play("PilotDamage", Layer::Damage); }
    void SetPushButtonAnim() { Play("PushButton", Layer::Push); }
    void SetSkillActiveAnim() { Play("PilotSkillActive", Layer::Skill); }
    void SetCoolTimeAnim(bool isCooling) { coolTime->SetActive(isCooling); }

    void SetZurSkillGauge(float share) { zURSkillIcon->SetShare(share); }
    void SetZurSkillActiveAnim(bool isActive) { zURSkillIcon->SetRunning(isActive); }
    void SetExpandWeaponSkillGauge(int weapon, float share) { zURExpandWeaponSkillIcon->SetShare(weapon, share); }
    void SetExpandWeaponActiveAnim(int weapon, bool isActive) { zURExpandWeaponSkillIcon->SetRunning(weapon, isActive); }
    void ShowBarrierGauge(bool isShown) { barrierGauge->Show(isShown); }
    void SetBarrierGauge(float share) { barrierGauge->Set(share); }

    /// While somebody chooses a region: letting go here calls off the unit's own skill.
    void ShowChoice(bool isAnyones, bool isOwn);
    /// The leader lifts it to his level.
    void SetLeaderLevelSyncFrame(bool isShown, AttributeType leaderAttribute);
    /// The tutorial means this one.
    void SetTutorialPilotSkillButton(bool isMarked) { Play(isMarked ? "TutorialPilotSkillReady" : "Unready", Layer::Skill); }

private:
    enum class Layer { Damage, Push, Skill };

    void ShowSkills(UnitStats const& stats);
    void Play(std::string_view state, Layer layer) { pilotAnimator->Play(state, int(layer)); }

    int unitNumber = 0;

    Ref<SkillButton> button;
    Ref<BarrierGauge> barrierGauge;
    Ref<RechargeIcon> zURSkillIcon;
    Ref<WeaponsIcon> zURExpandWeaponSkillIcon;
    Ref<Animator> pilotAnimator;
    Ref<Image> leaderLevelSync, pilotIcon, attribute, weaponIcon, skillIcon, hpGauge, skillGauge;
    Ref<CanvasGroup> ready;
    Ref<SceneObject> noSignal, readyFrame, leading, coolTime, dimmer, cancel;
    Ref<Text> pilotName, attributeText, skillName;

    FIELDS(PilotPanel, barrierGauge, zURSkillIcon, zURExpandWeaponSkillIcon, button, pilotAnimator, leaderLevelSync, pilotIcon, attribute, weaponIcon,
           skillIcon, hpGauge, skillGauge, noSignal, ready, readyFrame, leading, coolTime, dimmer, cancel, pilotName, attributeText, skillName)
};

}
