// States: how they are put on a fighter, hurt him over time, and end.
#include "rules/PlayerDamageCalcParams.h"

#include "platform/Log.h"
#include "rules/Numbers.h"

namespace ziz::Battle {

using enum SkillParameterKind;

namespace {

/// The state that a buff inflicts; none if its row doesn't say.
Master::AbnormalConditionMaster::Rows InflictedBy(BuffParam const& buff)
{
    auto const id = ParseNumber<int>(buff.memo1);
    auto rows = id ? Master::AbnormalConditionMaster::GetById(*id) : Master::AbnormalConditionMaster::Rows();
    if (rows.empty())
        LogError("Buff {} inflicts state '{}', which doesn't exist.", buff.id, buff.memo1);
    return rows;
}

}

AbnormalParam* DamageCalcParams::GetActiveAbnormal(int id) const
{
    auto found = std::ranges::find_if(states, [&](auto const& state) { return state->abnormalID == id; });
    return found == states.end() ? nullptr : found->get();
}

bool DamageCalcParams::HasAttributeAbnormal(int attributeGroup) const
{
    return std::ranges::any_of(states, [&](auto const& state) {
        return state->abnormalID != 0 && Master::AttributeMaster::GetByAttributeId(state->abnormalID) == attributeGroup;
    });
}

void DamageCalcParams::ApplyAbnormal(Buff const& buff, DamageCalcParams* target, DamageCalcParams* attacker)
{
    float const chance = buff->Value(2) * 0.01f * Factor(buffs[AbnormalConditionGrantRateUp]);
    if (!surroundings.dice.Hits(chance))
        return;

    using enum SkillTargetKind;
    switch (buff->targetType)
    {
    case LockOnTarget:
    case AOETarget:
    case AttackHitTarget:
        if (target)
            ApplyAbnormalBuff(*buff, *target, attacker, nullptr);
        return;
    case Self:
        ApplyAbnormalBuff(*buff, *this, attacker, nullptr);
        return;
    case LeastHpFriend:
        if (auto* weakest = surroundings.LeastHpUnit(AttributeType::ALL))
            ApplyAbnormalBuff(*buff, *weakest, attacker, weakest);
        return;
    default:
        for (auto* recipient : RecipientsOf(buff->targetType))
            ApplyAbnormalBuff(*buff, *recipient, attacker, nullptr);
        if (!isSameAddTimeSkill && surroundings.IsExistDeadAvoidSkill())
            CheckAddAbnormalTimeBuff(*buff);
    }
}

void DamageCalcParams::ApplyAbnormalBuff(BuffParam& buff, DamageCalcParams& target, DamageCalcParams* attacker, PlayerDamageCalcParams* weakest)
{
    // What an attack hands over runs on its target, but is as strong as the attacker.
    auto const& source = attacker ? *attacker : *this;

    for (int number = 0; auto const* row : InflictedBy(buff))
    {
        auto inflicted = MakeBuff(row->Effect(), std::make_shared<BuffStartParam>(), buff.attackType);
        inflicted->isPassive = buff.isPassive;
        inflicted->nationalityBuff = buff.nationalityBuff;
        inflicted->isEffect = buff.isEffect;
        inflicted->id = buff.id;

        auto state = std::make_shared<AbnormalParam>(*row, inflicted);
        if (row->duration == -1)
        {
            auto const* origin = buff.abnormalID ? GetActiveAbnormal(buff.abnormalID) : nullptr;
            state->duration = origin ? origin->duration : 0;
        }
        // Whoever inflicts a state on another is told of what it does.
        source.SignState(*state, attacker || &target == this ? attacker : this);

        auto& recipient = weakest ? KeepWeakest(row->id, *weakest) : target;
        recipient.AddAbnormal(state, number++);
        buff.isMaxStacks = state->isMaxStacks;
    }
}

void DamageCalcParams::SignState(AbnormalParam& state, DamageCalcParams* attacker) const
{
    state.attacker = attacker;
    state.status = Abnormal;
    state.attackBaseDamage = AttackBaseDamage;
    state.addDamage = buffs[AddDamageCorrect] * 0.01f;
    state.dotDamage = buffs[DoTDamageBuff] * 0.01f;
    state.criticalCorrect = (CriticalCorrect + buffs[CriticalBuff]) * 0.01f;
}

/// The same unit keeps getting the state until it falls.
DamageCalcParams& DamageCalcParams::KeepWeakest(int abnormalId, PlayerDamageCalcParams& weakest)
{
    auto kept = std::ranges::find(weakestByState, abnormalId, &std::pair<int, PlayerDamageCalcParams*>::first);
    if (kept == weakestByState.end())
        kept = weakestByState.insert(kept, {abnormalId, &weakest});
    else if (kept->second->CurrentHp < 1)
        kept->second = &weakest;
    return *kept->second;
}

void DamageCalcParams::AddAbnormal(std::shared_ptr<AbnormalParam> state, int row)
{
    RemoveWeakerDot(*state);

    auto found = std::ranges::find_if(states, [&](auto const& other) {
        return other->abnormalID == state->abnormalID && other->buff->parameterID == state->buff->parameterID;
    });
    if (found == states.end())
    {
        state->SetStacks(1);
        states.push_back(state);
        MarkDotDamage(*state, false);
        StartStateBuff(*state);
    }
    else
    {
        auto const existing = *found;
        if (state->maxStacks == 0)
            Renew(*existing, *state);
        else if (existing->curStacks < state->maxStacks)
            Stack(*existing, *state, row);
        else
        {
            isUpdateStack = isUpdateStack && !isSkillDamage;
            state->isMaxStacks = true;
        }
        RepeatStateBuff(*state);
    }

    CheckBuffStartByStackCount(*state);
    CheckBuffStartByAbnormals(nullptr, true);
    CheckBuffAfterUpdate(state.get());
}

void DamageCalcParams::Renew(AbnormalParam& existing, AbnormalParam const& state)
{
    existing.Reset(state.duration);
    if (existing.buff->Is(EmergencyAvoidance) && !std::exchange(isSameAvoidSkill, true))
        ApplyBuffProc(existing.buff, this, state.attacker);
}

void DamageCalcParams::Stack(AbnormalParam& existing, AbnormalParam const& state, int row)
{
    BuffParam const* cause = nullptr;
    for (auto const& buff : activeBuffs)
        if (buff->IntValue(1) == state.abnormalID || buff->id == state.abnormalID)
            cause = buff.get();

    using enum SkillConditionKind;
    bool const isByCount = cause && (cause->startParam->startType == AttackCount || cause->startParam->startType == CriticalCount);
    if (isSkillDamage && !isByCount)
        isUpdateStack = false;

    if (existing.curStacks >= 1)
        existing.Reset(state.duration);
    if (row > 0)
        existing.SetStacks(GetActiveAbnormal(state.abnormalID)->curStacks);
    else if (isUpdateStack)
        existing.SetStacks(existing.curStacks + 1);
    MarkDotDamage(state, true);
}

void DamageCalcParams::RemoveWeakerDot(AbnormalParam const& state)
{
    if (!state.buff->Is(DoTDamage))
        return;
    bool const isWeaker = std::ranges::any_of(states, [&](auto const& other) {
        return other->abnormalID == state.abnormalID && other->buff->Is(DoTDamage) && CalcDotBaseDamage(*other) < CalcDotBaseDamage(state);
    });
    if (!isWeaker)
        return;
    std::erase_if(states, [&](auto const& other) { return other->abnormalID == state.abnormalID; });
    RemoveAbnormalBuffs(state.abnormalID);
}

void DamageCalcParams::MarkDotDamage(AbnormalParam const& state, bool isStack)
{
    auto* unit = state.attacker ? state.attacker->AsPlayer() : nullptr;
    if (unit && state.buff->Is(DoTDamage))
        unit->counters.MarkDotDamage(isStack);
}

void DamageCalcParams::StartStateBuff(AbnormalParam& state)
{
    if (state.buff->IsDot())
    {
        state.tickActive = true;
        state.buff->curTick = state.buff->Value(2);
    }
    if (!AddActiveBuffList(state.buff))
        return;
    ApplyBuffProc(state.buff, this, state.attacker);
    CollectAllBuffs();
}

/// A state that inflicts another one does so each time.
void DamageCalcParams::RepeatStateBuff(AbnormalParam& state)
{
    if (!state.buff->Is(SkillParameterKind::ApplyAbnormal))
        return;
    ApplyBuffProc(state.buff, this, state.attacker);
    CollectAllBuffs();
}

void DamageCalcParams::CheckAddAbnormalTimeBuff(BuffParam const& buff)
{
    for (auto const* row : InflictedBy(buff))
        if (row->paramId1 == AbnormalConditionTime)
        {
            owner.AddAbnormalTimeToAvoidance(row->value1_1);
            isSameAddTimeSkill = true;
        }
}

void DamageCalcParams::CancelAbnormal(int id)
{
    for (auto const& state : states)
        if (id != 0 && state->abnormalID == id)
        {
            state->tickActive = false;
            state->duration = 0;
        }
}

void DamageCalcParams::AddAbnormalDuration(float seconds, int buffKind)
{
    for (auto const& state : states)
        if (state->row->buffKind == buffKind && !state->buff->Is(HPRepaier))
            state->duration += seconds;
}

void DamageCalcParams::RemoveAbnormalBuffs(int abnormalId)
{
    bool hasRemoved = false;
    for (size_t i = 0; i < activeBuffs.size(); ++i)
    {
        Buff const buff = activeBuffs[i];
        if (buff->IsOff() || !buff->isAbnormal || buff->abnormalID != abnormalId)
            continue;
        if (buff->Is(SkillCTSpeedBuff))
            skillSpeeds.Remove(*buff, states);
        if (!buff->Is(EmergencyAvoidance))
            UndoBuff(*buff);
        buff->Remove();
        hasRemoved = true;
    }
    if (hasRemoved)
        CheckBuffStartByAbnormals(nullptr, false);
}

void DamageCalcParams::GetAbnormalBuffs(std::span<bool, 8> isOn, std::span<std::string, 8> names) const
{
    std::ranges::fill(isOn, false);
    for (auto& name : names)
        name.clear();
    for (auto const& state : states)
        if (int const slot = state->IconSlot(); slot >= 0)
        {
            isOn[size_t(slot)] = true;
            names[size_t(slot)] = state->row->description;
        }
}

void DamageCalcParams::Update(float seconds)
{
    bool hasChanged = UpdateStates(seconds);
    hasChanged |= UpdateTimedBuffs(seconds);
    reductions.Update();
    if (hasChanged)
        CollectAllBuffs();
}

bool DamageCalcParams::UpdateStates(float seconds)
{
    bool hasChanged = false;
    for (size_t i = 0; i < states.size(); ++i)
    {
        auto const state = states[i];
        if (state->tickActive)
            ApplyDoTDamage(*state, seconds);
        state->duration -= seconds;

        bool const isOver = state->duration <= 0;
        auto const* barrier = isOver ? nullptr : FindUsedUpBarrier(*state);
        if (!isOver && !barrier)
            continue;
        ShowLog(state->buff, state->buff->isEffect ? LogSkillStatus::EffectFinish : LogSkillStatus::SkillFinish);
        if (barrier && barrier->isOnlyOnce)
            continue;
        if (isOver)
            FinishAbnormal(*state);
        RemoveAbnormalBuffs(state->abnormalID);
        hasChanged = true;

        // The tick may have killed, and the dead have no states.
        if (auto place = std::ranges::find(states, state); place != states.end())
            i = size_t(states.erase(place) - states.begin()) - 1;
    }
    return hasChanged;
}

AttributeBarriers::Barrier const* DamageCalcParams::FindUsedUpBarrier(AbnormalParam const& state)
{
    if (AsPlayer())
        for (auto const& barrier : barriers.All())
            if (barrier.abnormalId == state.abnormalID && barrier.currentHp <= 0)
                return &barrier;
    return nullptr;
}

void DamageCalcParams::FinishAbnormal(AbnormalParam& state)
{
    state.SetStacks(0);
    state.isMaxStacks = false;
    reductions.Finish(state.abnormalID);

    auto const& buff = *state.buff;
    if (buff.Is(EmergencyAvoidance) && AsPlayer())
        owner.UpdateEmergencyAvoidance(false, state.abnormalID, buff.duration, buff.Value(1), buff.IntValue(2));
    if (buff.Is(AttackMotionChange))
        if (auto const next = motionChanges.Finish(buff))
            owner.UpdateAttackMotion(next->motionId, next->isValid);
}

int CalcDotBaseDamage(AbnormalParam const& state)
{
    if (!state.buff->Is(DoTDamage))
        return 0;
    float const damage = state.status.BaseValue * 0.01f * state.attackBaseDamage * (1 + state.addDamage)
                       * (1 + state.dotDamage + state.buff->Value(1) * 0.01f);
    return ToInt(RoundHalfEven(std::max(damage, 0.0f)));
}

void DamageCalcParams::ApplyDoTDamage(AbnormalParam& state, float seconds)
{
    auto& buff = *state.buff;
    if (buff.Value(2) <= 0)
    {
        state.tickActive = false;
        return;
    }

    for (buff.curTick -= seconds; buff.curTick <= 0; buff.curTick += buff.Value(2))
    {
        if (IsWeakerDot(state))
        {
            buff.curTick += buff.Value(2);
            return;
        }
        int const applied = owner.ApplyDamage(CalcDot(state)).ActualDamageValue;
        auto* unit = state.attacker ? state.attacker->AsPlayer() : nullptr;
        if (unit && AsEnemy())
        {
            unit->counters.AddDamage(CalcSkillType::DotDamage, true, applied);
            surroundings.CountDamage(applied);
        }
    }
}

/// Of several states of one element, only the strongest hurts.
bool DamageCalcParams::IsWeakerDot(AbnormalParam const& state) const
{
    auto strength = [](AbnormalParam const& each) { return each.duration * float(each.curStacks * CalcDotBaseDamage(each)); };
    int const element = Master::AttributeMaster::GetByAttributeId(state.abnormalID);

    return std::ranges::any_of(states, [&](auto const& other) {
        if (other->abnormalID == state.abnormalID || !other->buff->IsDot() || Master::AttributeMaster::GetByAttributeId(other->abnormalID) != element)
            return false;
        float const mine = strength(state), others = strength(*other);
        return IsSame(mine, others) ? state.duration < other->duration : mine < others;
    });
}

DamageResult DamageCalcParams::CalcDot(AbnormalParam const& state)
{
    auto const& buff = *state.buff;
    bool const isCritical = surroundings.dice.Hits(std::max(state.criticalCorrect, 0.0f));
    float const resist = 1 - (AbnormalResist + buffs[AbnormalResistBuff]) * 0.01f;

    float base = 0;
    if (buff.Is(DoTDamage))
        base = (buff.Value(3) > 0 ? buff.Value(3) * 0.01f : 1) * std::max(state.status.BaseValue * 0.01f * state.attackBaseDamage * resist, 0.0f);
    else
        base = std::max(buff.Value(3) * 0.01f * float(MaxHp) * resist, 0.0f);

    float const damage = base * (1 + state.addDamage) * calcRandom() * float(state.curStacks)
                       * (1 + state.dotDamage + buff.Value(1) * 0.01f) * (1 - buffs[DoTDamageReduceBuff] * 0.01f)
                       * (1 + (isCritical ? state.criticalCorrect : 0));

    return {.IsHit = true,
            .IsCritical = isCritical,
            .ActualDamageValue = ToInt(RoundHalfEven(std::max(damage, 0.0f))),
            .AttributeDamage = AttributeEffect(Master::AttributeMaster::GetByAttributeId(state.abnormalID)),
            .ActualBarrierDamageValue = -1,
            .IsDot = true};
}

bool DamageCalcParams::IsEmergencyAvoidanceLimit(int abnormalId) const
{
    return std::ranges::any_of(states, [&](auto const& state) { return state->abnormalID == abnormalId && state->duration < 5; });
}

float DamageCalcParams::EmergencyAvoidanceDuration(int abnormalId) const
{
    constexpr float Endless = 99999;
    for (auto const& state : states)
        if (state->abnormalID == abnormalId && state->duration <= Endless)
            return state->duration;
    return 999999;
}

void DamageCalcParams::RestoreEmergencyAvoidanceSkill(int abnormalId)
{
    if (std::ranges::any_of(activeBuffs, [&](Buff const& buff) { return buff->abnormalID == abnormalId; }))
        CancelAbnormal(abnormalId);
}

void DamageCalcParams::SetAddDamage(int damage, CalcAttackType attackType)
{
    for (float share : addDamageShares)
        if (int const added = ToInt(std::ceil(share * float(damage))); added > 0)
            addDamages.push_back({.IsHit = true, .IsMelee = attackType == CalcAttackType::Melee, .ActualDamageValue = added, .ActualBarrierDamageValue = -1});
    addDamageShares.clear();
}

void DamageCalcParams::EndAddDamage()
{
    addDamages.clear();
    addDamageShares.clear();
}

}
