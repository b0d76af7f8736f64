// Buffs, and the states that carry some of them.
#pragma once

#include "master/skill/AbnormalCondition.h"
#include "master/skill/BaseSkill.h"

namespace ziz::Battle {

class DamageCalcParams;

/// What caused a buff or a damage. Reports count by it.
ENUM(CalcSkillType, Normal, PilotSkill, ZURSkill, ExWeapon, UniqExWeapon, Others, DotDamage, Vorlakin)

/// When a buff starts. One may be shared by several buffs, and be a node in a tree of conditions.
struct BuffStartParam
{
    SkillConditionKind startType{};
    std::array<float, 5> values{};
    int minAttackCount = 1;
    int maxAttackCount = 1;

    int counts = 0;
    int conditionNo = 0;
    std::shared_ptr<BuffStartParam> parent;
    std::vector<Master::BaseSkillRecord const*> children;
    std::vector<int> passed;  ///< the numbers of the children that hold

    int Value(int number) const;
    bool HasPassed(int no) const { return std::ranges::find(passed, no) != passed.end(); }
    /// Nothing for a number that no child has.
    void SetPassed(int no);
    /// As many children hold as this node asks for.
    bool IsOperationFulfilled() const;
};

/// One buff. It may stand in the lists of two fighters at once: switched off for one, it is off for both.
struct BuffParam
{
    SkillParameterKind parameterID{};  ///< 0: switched off
    float duration = 0;                ///< seconds; 0: no time of its own
    float remainDuration = 0;
    std::array<float, 5> values{};
    std::string memo1;
    SkillTargetKind targetType = SkillTargetKind::Self;
    std::shared_ptr<BuffStartParam> startParam;
    CalcSkillType attackType = CalcSkillType::Others;
    int id = 0;          ///< of the base skill that it comes from
    int abnormalID = 0;  ///< of the state that it belongs to

    bool isPending = true;  ///< waits for its condition
    bool isPassive = false;
    bool isAbnormal = false;
    bool isEffect = false;  ///< its start is told as an effect, not as a skill's start
    bool isMaxStacks = false;
    bool isOneTimeHp = false;

    int stacks = 1;
    float nationalityBuff = 1;
    float curTick = 0;

    bool IsOff() const { return parameterID == SkillParameterKind{}; }
    bool IsRunning() const { return !IsOff() && !isPending; }
    bool Is(SkillParameterKind kind) const { return parameterID == kind; }
    bool IsDot() const { return Is(SkillParameterKind::DoTDamage) || Is(SkillParameterKind::DoTDamagePerMaxHP); }
    /// `number` counts from 1, as in the tables.
    float Value(int number) const { return values[size_t(number - 1)]; }
    int IntValue(int number) const;
    void Remove() { parameterID = {}; }
};

using Buff = std::shared_ptr<BuffParam>;

Buff MakeBuff(Master::SkillValue const& effect, std::shared_ptr<BuffStartParam> start, CalcSkillType cause = CalcSkillType::Others);

/// How strong the states of a fighter are; percent of his attack.
struct AbnormalStatus
{
    float BaseValue = 0, MinValue = 0, MaxValue = 0;
};

/// A state on a fighter: it burns, is paralysed, has a barrier.
struct AbnormalParam
{
    AbnormalParam(Master::AbnormalConditionRecord const& row, Buff buff);

    int abnormalID = 0;
    Master::AbnormalConditionRecord const* row;
    Buff buff;

    float duration = 0;
    int maxStacks = 0;  ///< 0: doesn't stack
    int curStacks = 0;
    bool isMaxStacks = false;
    bool tickActive = false;

    // The one who inflicted it, as he was then
    DamageCalcParams* attacker = nullptr;
    AbnormalStatus status;
    float attackBaseDamage = 0;
    float addDamage = 0;
    float dotDamage = 0;
    float criticalCorrect = 0;

    void SetStacks(int stacks);
    /// Begins anew: its ticks too, but it never gets shorter.
    void Reset(float newDuration);
    bool IsDebuff() const { return row->buffKind > 1; }
    /// Four for buffs, then four for debuffs; -1 if the row names none of them.
    int IconSlot() const;
};

}
