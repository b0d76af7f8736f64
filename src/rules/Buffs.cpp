// What buffs do when they start and end.
#include "rules/PlayerDamageCalcParams.h"

#include "rules/Numbers.h"

namespace ziz::Battle {

using enum SkillParameterKind;

namespace {

/// A passive buff with such a condition works for the attack that fulfils it, then waits again.
bool IsForOneAttack(SkillConditionKind condition)
{
    using enum SkillConditionKind;
    switch (condition)
    {
    case AttackCount: case CoolTime: case Ammo: case CriticalCount: case StatusStackCount: case HpValue:
    case AffectAbnormals: case NotAffectAbnormals: case AffectAttribute: case NotAffectAttribute: case HitAttack:
        return true;
    default:
        return false;
    }
}

}

int DamageCalcParams::HPUp() const { return ToInt(buffs[SkillParameterKind::HPUp]); }

bool DamageCalcParams::AddActiveBuffList(Buff buff)
{
    if (buff->IsOff() || buff->startParam->startType == SkillConditionKind{})
        return false;

    if (buff->Is(SkillCTSpeedBuff))
        skillSpeeds.Add(*buff, states);
    if (buff->Is(DamageReduceBuff))
    {
        auto const* state = GetActiveAbnormal(buff->abnormalID);
        reductions.Add(*buff, state ? state->duration : 0);
    }

    activeBuffs.push_back(buff);
    if (AsPlayer() && buff->abnormalID != 0)
        if (std::ranges::any_of(activeBuffs, [&](Buff const& other) { return other->IntValue(1) == buff->abnormalID; }))
            surroundings.IgnoreInLog(buff->abnormalID);
    return true;
}

void DamageCalcParams::AddActiveBuff(Buff const& buff, DamageCalcParams* attacker)
{
    buff->isPending = buff->isPassive = false;
    buff->targetType = SkillTargetKind::Self;
    if (!AddActiveBuffList(buff))
        return;
    ApplyBuffProc(buff, nullptr, attacker);
    CollectAllBuffs();
}

void DamageCalcParams::ShowLog(Buff const& buff, LogSkillStatus status)
{
    if (auto* player = AsPlayer())
        surroundings.ShowLog(*player, status, *buff);
}

DamageCalcParams::Recipients DamageCalcParams::RecipientsOf(SkillTargetKind kind)
{
    using enum SkillTargetKind;
    auto colour = [&] {
        switch (kind)
        {
        case RedFriend: return AttributeType::RED;
        case GreenFriend: return AttributeType::GREEN;
        case BlueFriend: return AttributeType::BLUE;
        default: return AttributeType::ALL;
        }
    }();

    Recipients recipients;
    if (kind == Self)
        recipients.Add(this);
    else if (kind == LeastHpFriend)
        recipients.Add(surroundings.LeastHpUnit(AttributeType::ALL));
    else if (kind == Friend || colour != AttributeType::ALL)
        for (auto* unit : surroundings.Units())
            if (kind == Friend || unit->Attribute == colour)
                recipients.Add(unit);
    return recipients;
}

void DamageCalcParams::ApplyBuffProc(Buff const& buff, DamageCalcParams* target, DamageCalcParams* attacker, bool isEffect)
{
    auto const recipients = RecipientsOf(buff->targetType);
    switch (buff->parameterID)
    {
    case SkillParameterKind::HPUp:
        CollectAllBuffs();
        owner.ChangeHp(HPUp(), 0, true);
        break;
    case HPRepaier:
        Heal(*buff, recipients);
        break;
    case AddDamage:
        addDamageShares.insert(addDamageShares.end(), size_t(std::max(buff->IntValue(1), 0)), buff->Value(2) * 0.01f);
        break;
    case AbnormalConditionTime:
        for (auto* recipient : recipients)
            recipient->AddAbnormalDuration(buff->Value(1), buff->IntValue(2));
        break;
    case AbnormalStackUp:
        for (auto* recipient : recipients)
            for (auto const& state : recipient->states)
                state->maxStacks += buff->IntValue(1);
        break;
    case BarrierByDamage:
    case BarrierByHP:
        for (auto* recipient : recipients)
        {
            float const base = buff->Is(BarrierByDamage) ? recipient->SkillDamage : float(recipient->MaxHp + recipient->HPUp());
            recipient->BarrierDurable = std::ceil(buff->Value(1) * 0.01f * base);
            recipient->owner.ActiveBarrier();
        }
        break;
    case SkillParameterKind::ApplyAbnormal:
        ApplyAbnormal(buff, target, attacker);
        break;
    case CancelAbnormalCondition:
        for (auto* recipient : recipients)
            for (int number = 1; number <= 5; ++number)
                recipient->CancelAbnormal(buff->IntValue(number));
        break;
    case EmergencyAvoidance:
        if (AsPlayer())
        {
            auto const rows = Master::AbnormalConditionMaster::GetById(buff->abnormalID);
            owner.UpdateEmergencyAvoidance(true, buff->abnormalID, rows.empty() ? 0 : rows[0]->duration, buff->Value(1), buff->IntValue(2));
        }
        break;
    case AttackMotionChange:
        if (buff->targetType == SkillTargetKind::Self)
        {
            motionChanges.Start({buff->abnormalID, buff->IntValue(1)});
            owner.UpdateAttackMotion(buff->IntValue(1), true);
        }
        break;
    case NoOperation:
        if (buff->startParam->parent)
            PassCondition(buff, target, isEffect);
        break;
    default:
        break;
    }
}

void DamageCalcParams::Heal(BuffParam const& buff, Recipients const& recipients)
{
    int total = 0;
    for (auto* recipient : recipients)
    {
        auto* unit = recipient->AsPlayer();
        if (!unit)
            continue;
        int const healed = unit->owner.ChangeHp(unit->HPUp(), buff.nationalityBuff * buff.Value(1) * 0.01f, true);
        surroundings.ShowHeal(*unit, healed);
        total += healed;
    }
    if (auto* self = AsPlayer(); self && total > 0)
        self->counters.AddHeal(buff.attackType, total);
}

/// A marker's condition holds. Once its parent has what it needs, that one passes its own on, or starts its buff at the root.
void DamageCalcParams::PassCondition(Buff const& marker, DamageCalcParams* target, bool isEffect)
{
    auto const parent = marker->startParam->parent;
    if (parent->HasPassed(marker->startParam->conditionNo))
        return;
    parent->SetPassed(marker->startParam->conditionNo);
    if (!parent->IsOperationFulfilled())
        return;

    auto found = std::ranges::find_if(activeBuffs, [&](Buff const& buff) { return buff->startParam == parent; });
    if (found == activeBuffs.end())
        return;
    Buff const next = *found;
    next->isEffect = isEffect;
    next->id = marker->id;

    if (parent->parent)
        PassCondition(next, target, isEffect);
    else
        ApplyBuffProc(next, target);
    parent->passed.clear();  // only now: what has started may ask again
    ShowLog(next, isEffect ? LogSkillStatus::EffectApply : LogSkillStatus::SkillStart);
}

void DamageCalcParams::UndoBuff(BuffParam const& buff)
{
    if (buff.Is(SkillParameterKind::HPUp))
        owner.ChangeHp(buff.IntValue(1), 0, false);
    if (buff.Is(AttributeBarrierByHp))
    {
        barriers.Remove(buff.abnormalID);
        if (auto* player = AsPlayer())
            surroundings.ShowBarrier(*player);
    }
    if (buff.Is(EmergencyAvoidance) && AsPlayer())
        owner.UpdateEmergencyAvoidance(false, buff.abnormalID, buff.duration, buff.Value(1), buff.IntValue(2));
}

void DamageCalcParams::RestoreActiveBuffs()
{
    for (size_t i = 0; i < activeBuffs.size(); ++i)
    {
        Buff const buff = activeBuffs[i];
        if (buff->IsOff())
            continue;
        if (!buff->isPassive && !buff->isAbnormal)
        {
            UndoBuff(*buff);
            buff->Remove();
        }
        else if (buff->isPassive && !buff->isPending && buff->duration <= 0 && IsForOneAttack(buff->startParam->startType))
        {
            buff->isPending = true;
            buff->nationalityBuff = 1;
            UndoBuff(*buff);
        }
    }
    std::erase_if(activeBuffs, [](Buff const& buff) { return buff->IsOff(); });
}

void DamageCalcParams::ResetParams()
{
    activeBuffs.clear();
    states.clear();
    reductions.Clear();
    EndAddDamage();
    CollectAllBuffs();
}

void DamageCalcParams::RemoveAbnormalGameEnd()
{
    for (size_t i = 0; i < activeBuffs.size(); ++i)
    {
        auto& buff = *activeBuffs[i];
        bool const isHpUp = buff.Is(SkillParameterKind::HPUp);
        if (isHpUp && buff.isPassive)
            continue;
        if (isHpUp)
            owner.ChangeHp(buff.IntValue(1), 0, false);
        buff.Remove();
    }
    CollectAllBuffs();
}

bool DamageCalcParams::UpdateTimedBuffs(float seconds)
{
    bool hasChanged = false;
    for (size_t i = 0; i < activeBuffs.size(); ++i)
    {
        auto& timed = *activeBuffs[i];
        if (!timed.IsRunning() || timed.duration <= 0)
            continue;
        if (timed.remainDuration <= 0)
            timed.remainDuration = timed.duration;
        if ((timed.remainDuration -= seconds) > 0)
            continue;

        Buff const ended = activeBuffs[i];
        ShowLog(ended, ended->isEffect ? LogSkillStatus::EffectFinish : LogSkillStatus::SkillFinish);
        ended->isMaxStacks = false;
        ended->isPending = true;
        if (ended->isPassive)
            continue;
        if (ended->Is(SkillParameterKind::HPUp))
            owner.ChangeHp(ended->IntValue(1), 0, false);
        ended->Remove();
        hasChanged = true;
    }
    return hasChanged;
}

}
