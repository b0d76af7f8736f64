// The battle's window to the player. As it is, it shows nothing: a battle runs whole without a HUD.
#pragma once

#include "battle/Fighters.h"
#include "rules/SkillLog.h"

namespace ziz::Battle {

class Enemy;

/// What a new player is shown to do with a panel.
enum class ButtonMark { None, Swipe, Tap };

/// Units go by their number from 1, gauges from 0 to 1. Lock-on markers are no business of the HUD's but to draw: see LockOns.h.
class BattleHud
{
public:
    virtual ~BattleHud() = default;

    virtual Task<> Init() { co_return; }
    /// Once a frame while the battle is fought, after everyone has moved.
    virtual void Update() {}
    /// The battle is decided: what only serves the fight goes.
    virtual void Finish() {}

    // Numbers that rise from the field
    virtual void PopDamage(glm::vec3 /*place*/, DamageResult const&, bool /*isTakenByUnit*/) {}
    virtual void PopMiss(glm::vec3 /*place*/) {}
    virtual void PopHeal(int /*value*/, IZURStatus const&) {}

    // The marker on what the led unit aims at
    virtual void UpdateSingleLockOn(Target, bool /*isInRange*/) {}
    virtual void HideSingleLockOn() {}

    // Pilot panels: what lasts, they read from their units
    virtual void SetDamageAnim(int /*unit*/) {}
    virtual void SetPushButtonAnim(int /*unit*/) {}
    virtual void SetSkillActiveAnim(int /*unit*/) {}
    /// A finger that was lifted there was over the unit's panel, which calls its skill off.
    virtual bool IsCancelSkillReleasePos(int /*unit*/, glm::vec2 /*pixel*/) { return false; }

    // Follow windows, buff icons and pop-ups
    virtual void ChangeControlCharacterUI(int /*unit, or -1*/) {}
    virtual void SetPilotFollowAmmoObject(int /*unit*/, bool /*isShown*/) {}
    virtual void SetPilotFollowAmmoCount(int /*unit*/, int) {}
    /// Four buffs, then four debuffs.
    static constexpr int BuffIconCount = 8;
    virtual void UpdateBuffIcons(std::span<bool const, BuffIconCount>, std::span<std::string const, BuffIconCount> /*names*/, bool /*isOtherUnit*/) {}
    virtual void ClearBuffIcons() {}
    virtual void PlaySkillActivePopup(int /*unit*/, bool /*isMelee*/, bool /*isShown*/) {}
    virtual void StartSkillAnimation(int /*unit*/) {}
    virtual void SetWingmanSkillActivePopup(int /*unit*/, bool /*isShown*/) {}
    virtual void ShowExpandWeaponActivePopup(int /*unit*/) {}

    // Cut-ins and the region of a pilot's skill. What waits for a cut-in goes on at once without one.
    virtual bool IsActiveCutin() const { return false; }
    virtual void PlayCharacterSkillCutIn(int /*unit*/, std::function<void()> finished) { finished(); }
    virtual void CancelSkillCutIn() {}
    virtual void AttachSkillRegion(SceneObject& /*region*/, AttackRegionType, float /*range*/, float /*width*/) {}
    virtual void SkipSkillRegionAppearance() {}
    virtual void DetachSkillRegion() {}
    virtual void ShowTouchAndRelease(bool) {}

    // Leading another unit
    virtual void PlayChangeCutIn(int /*unit*/) {}
    virtual bool IsPlayChangeCutIn() const { return false; }
    virtual void StopChangeVoice() {}

    // Hit points of the enemy that the led unit fights, or of the gate in a defence battle
    virtual void SetEnemyHPGauge(IDamageApplicable const&, int /*hpBefore*/, int /*damage*/) {}
    virtual void HideEnemyHPGauge() {}
    virtual void SetGateHPGauge(int /*hpBefore*/, int /*maxHp*/, int /*damage*/, AttributeType, int /*attributeCoef*/) {}

    // The jump out of a danger
    virtual void ShowAvoidanceButton(bool /*isShown*/, int /*stocks*/) {}
    virtual bool IsShowAvoidanceButton() const { return false; }
    virtual void UpdateAvoidanceIcon(int /*stocks*/) {}
    virtual void SetIconLimitAnimation(int /*icon*/, bool /*isRunningOut*/) {}
    /// The player is choosing where to jump.
    virtual bool IsAvoidance() const { return false; }

    // Reloading, counters and messages
    virtual void ShowReloadGauge(bool) {}
    virtual void SetReloadTimeRatio(float) {}
    virtual void ShowTime(std::optional<float> /*seconds left; none: no limit*/) {}
    virtual void ShowDps(float) {}
    virtual void UpdateItemNumber(int /*count*/, Rarity) {}
    virtual void SetTotalSpawnCount(int) {}
    virtual void SetTotalDieCount(int) {}
    virtual void SetScore(int) {}

    // Log and report
    /// One of them opens: the other closes.
    virtual void CloseLists() {}
    virtual void ShowLog(int /*unit*/, LogSkillType, LogSkillStatus) {}
    virtual void NoticeDead(int /*unit*/) {}

    // The tutorial's marks
    /// The led unit is to go there.
    virtual void ShowTargetPoint(glm::vec3) {}
    /// The region of a pilot's skill is to be drawn from one place to the other.
    virtual void ShowGuideTargetPoint(glm::vec3 /*from*/, glm::vec3 /*to*/) {}
    virtual void MarkSkillButton(int /*unit*/, ButtonMark) {}
    virtual void MarkAttributes(bool /*isMarked*/) {}
    virtual void FinishTutorialPilot() {}
};

}
