// What combat records ask of the battle around them. As it is, there is none: that is how status windows reckon.
#pragma once

#include "master/Enums.h"
#include "rules/Buff.h"
#include "rules/DamageResult.h"
#include "rules/Dice.h"

namespace ziz::Battle {

class PlayerDamageCalcParams;

/// What the player is told about skills that start and end.
ENUM(LogSkillStatus, SkillStart, SkillFinish, EffectApply, EffectFinish)
LABELS(LogSkillStatus, {LogSkillStatus::SkillStart, "発動"}, {LogSkillStatus::SkillFinish, "終了"}, {LogSkillStatus::EffectApply, "効果適用"},
       {LogSkillStatus::EffectFinish, "効果終了"})

class Surroundings
{
public:
    explicit Surroundings(Dice& dice) : dice(dice) {}
    virtual ~Surroundings() = default;

    Dice& dice;

    /// The player's living units, in the squad's order.
    virtual std::span<PlayerDamageCalcParams* const> Units() const { return {}; }
    virtual PlayerDamageCalcParams* LeastHpUnit(AttributeType) const { return nullptr; }
    /// A fallen unit's grant of a jump out of danger still waits.
    virtual bool IsExistDeadAvoidSkill() const { return false; }

    virtual void ShowHeal(PlayerDamageCalcParams&, int /*healed*/) {}
    virtual void ShowBarrier(PlayerDamageCalcParams&) {}
    virtual void ShowLog(PlayerDamageCalcParams const&, LogSkillStatus, BuffParam const&) {}
    /// Buffs of this state start without a word: a unit's own buff inflicts it.
    virtual void IgnoreInLog(int /*abnormalId*/) {}
    virtual void CountDamage(int64_t) {}
};

/// Whom a combat record belongs to. As it is, nobody.
class CombatOwner
{
public:
    virtual ~CombatOwner() = default;

    virtual DamageResult ApplyDamage(DamageResult) { return {}; }
    /// A `healRate` heals that share of the greatest hit points; without one, those grow or shrink by `hp`. Returns what was healed.
    virtual int ChangeHp(int /*hp*/, float /*healRate*/, bool /*isAdded*/) { return 0; }
    virtual void ActiveBarrier() {}
    virtual void UpdateEmergencyAvoidance(bool /*isGranted*/, int /*abnormalId*/, float /*duration*/, float /*radius*/, int /*stocks*/) {}
    virtual void AddAbnormalTimeToAvoidance(float /*seconds*/) {}
    virtual void UpdateAttackMotion(int /*motionId*/, bool /*isValid*/) {}
};

}
