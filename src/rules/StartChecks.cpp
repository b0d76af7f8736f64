// When pending buffs start.
#include "rules/ListedStates.h"
#include "rules/Numbers.h"

namespace ziz::Battle {

bool DamageCalcParams::StartBuff(Buff const& buff, DamageCalcParams* target, bool isEffect, DamageCalcParams* attacker, bool isTold)
{
    if (buff->startParam->parent)
    {
        ApplyBuffProc(buff, nullptr, nullptr, isEffect);
        return false;
    }
    buff->isEffect = isEffect;
    buff->isPending = false;
    ApplyBuffProc(buff, target, attacker);
    if (isTold)
        ShowLog(buff, isEffect ? LogSkillStatus::EffectApply : LogSkillStatus::SkillStart);
    return true;
}

void DamageCalcParams::CheckBuffStartByHP(float percent, bool isEffect)
{
    StartMatching([percent](BuffParam& buff) {
        auto const& start = *buff.startParam;
        if (start.startType != SkillConditionKind::HpValue || percent > start.values[0])
            return false;
        bool const isOnlyOnce = start.Value(2) == 1;
        return !(isOnlyOnce && std::exchange(buff.isOneTimeHp, true));
    }, nullptr, isEffect);
}

bool DamageCalcParams::CheckBuffStartByAlways(DamageCalcParams* target, bool isInitial, bool isEffect)
{
    bool hasStarted = false;
    for (size_t i = 0; i < activeBuffs.size(); ++i)
    {
        Buff const buff = activeBuffs[i];
        auto const& start = *buff->startParam;
        bool const isAlways = start.startType == SkillConditionKind::Always || start.startType == SkillConditionKind::Start;
        if (buff->IsOff() || !buff->isPending || !isAlways)
            continue;
        if (isInitial && !start.parent)
        {
            buff->isPending = false;
            CollectAllBuffs();  // the next ones build on it
        }
        hasStarted |= StartBuff(buff, target, isEffect);
    }
    if (hasStarted)
        CollectAllBuffs();
    return hasStarted;
}

void DamageCalcParams::CheckBuffStartByStackCount(AbnormalParam const& state)
{
    auto const* own = GetActiveAbnormal(state.abnormalID);
    int const stacks = own ? own->curStacks : 0;
    bool hasStarted = false;
    for (size_t i = 0; i < activeBuffs.size(); ++i)
    {
        Buff const buff = activeBuffs[i];
        auto const& start = *buff->startParam;
        if (!buff->IsOff() && buff->isPending && start.startType == SkillConditionKind::StatusStackCount
            && start.Value(1) == state.abnormalID && stacks >= start.Value(2))
            hasStarted |= StartBuff(buff, this, buff->isEffect, this, false);
    }
    if (hasStarted)
        CollectAllBuffs();
}

bool DamageCalcParams::CheckBuffStartByAbnormals(DamageCalcParams* target, bool isAdded, bool isEffect)
{
    auto const wanted = isAdded ? SkillConditionKind::AffectAbnormals : SkillConditionKind::NotAffectAbnormals;
    bool hasStarted = false;
    for (size_t i = 0; i < activeBuffs.size(); ++i)
    {
        Buff const buff = activeBuffs[i];
        if (buff->IsOff() || !buff->isPending || buff->startParam->startType != wanted || !CheckAffectAbnormals(*buff->startParam, target))
            continue;
        bool const isTold = isUpdateStack && !isShowEffectLog;
        if (StartBuff(buff, target, isEffect, nullptr, isTold))
        {
            CollectAllBuffs();
            hasStarted = true;
        }
    }
    return hasStarted;
}

bool DamageCalcParams::CheckAffectAbnormals(BuffStartParam const& start, DamageCalcParams* target)
{
    return CheckListed(start, 2, *this, target, surroundings, [](DamageCalcParams const& record, int id) { return record.HasAbnormal(id); });
}

void DamageCalcParams::CheckBuffStartByCounts(SkillConditionKind startType, CalcSkillType countType, BuffStartCountUpType upType,
                                              DamageCalcParams& target, int attackCount)
{
    bool hasMatched = false;
    for (size_t i = 0; i < activeBuffs.size(); ++i)
    {
        Buff const buff = activeBuffs[i];
        auto& start = *buff->startParam;
        if (buff->IsOff() || !buff->isPending || start.startType != startType || start.Value(1) != int(countType)
            || start.Value(3) != int(upType) || attackCount < start.minAttackCount || attackCount < start.maxAttackCount)
            continue;

        if (start.values[1] > float(start.counts))
        {
            bool const isBigStep = start.values[4] > surroundings.dice.Chance() * 100;
            start.counts += isBigStep ? start.Value(4) : 1;
            hasMatched = true;
            continue;
        }

        using enum SkillTargetKind;
        bool const isForOthers = buff->targetType == LockOnTarget || buff->targetType == AOETarget || buff->targetType == AttackHitTarget;
        if (!isForOthers || start.parent)
        {
            if (StartBuff(buff, nullptr, false, this))
                start.counts = 0;
            hasMatched = true;
            continue;
        }
        // It starts on the target, once: being the same buff, it is off there too from now on.
        GiveBuff(target, buff);
        buff->Remove();
    }
    if (hasMatched)
        CollectAllBuffs();
}

void DamageCalcParams::SetBuffAfterParamAtStartOfBattle() { CheckBuffAfterUpdate(nullptr); }

void DamageCalcParams::CheckBuffAfterUpdate(AbnormalParam const* state)
{
    for (size_t i = 0; i < activeBuffs.size(); ++i)
    {
        Buff const buff = activeBuffs[i];
        if (buff->IsOff() || (state && buff->abnormalID != state->abnormalID))
            continue;
        if (buff->Is(SkillParameterKind::AttributeBarrierByHp))
            BuildAttributeBarrier(*buff);
        if (state && buff->Is(SkillParameterKind::DamageReduceBuff))
            UpdateReduction(*buff, *state);
    }
    skillSpeeds.Collect(states);
}

void DamageCalcParams::BuildAttributeBarrier(BuffParam const& buff)
{
    auto const colour = AttributeType(buff.IntValue(3));
    if (colour != AttributeType::ALL && colour != Attribute)
        return;
    barriers.Build(buff, MaxHp, buff.targetType != SkillTargetKind::LeastHpFriend || surroundings.LeastHpUnit(colour) == this);
    if (auto* player = AsPlayer())
        surroundings.ShowBarrier(*player);
}

void DamageCalcParams::UpdateReduction(BuffParam const& buff, AbnormalParam const& state)
{
    auto const* own = GetActiveAbnormal(buff.abnormalID);
    if (own && own->maxStacks > 1 && state.curStacks != 1 && !state.isMaxStacks)
        reductions.AddStack(buff);

    bool const hasNationality = std::ranges::any_of(activeBuffs, [&](Buff const& other) {
        return other->id == buff.id && other->abnormalID == 0 && other->startParam->startType == SkillConditionKind::Nationality;
    });
    if (AsPlayer() && hasNationality && !IsSame(buff.nationalityBuff, 0))
        reductions.Multiply(buff);
}

}
