// The factors of which hits are made. Each is asked of the attacker.
#include "rules/PlayerDamageCalcParams.h"

#include "rules/Numbers.h"

namespace ziz::Battle {

using enum SkillParameterKind;

namespace {

/// Leaders help their own side, when it attacks and when it is attacked.
int LevelAhead(DamageCalcParams const& attacker, DamageCalcParams const& target)
{
    return attacker.Level + attacker.LeaderCorrectionValue - target.Level - target.LeaderCorrectionValue;
}

}

// A spread of 5 percent either way, 0.95 to 1.05.
float DamageCalcParams::calcRandom() { return 1 + surroundings.dice.Between(-50.0f, 50.0f) * 0.001f; }

// Rates are in percent, and each level ahead adds 0.05 to the chance. Hit 90 against avoidance 10,
// two levels ahead, gives 0.8 + 0.1 = 0.9. AllTypeBuff counts on both sides.
bool DamageCalcParams::IsHit(DamageCalcParams& target)
{
    float const hit = HitRate + buffs[HitBuff] + buffs[AllTypeBuff];
    float const avoidance = target.AvoidanceRate + target.buffs[AvoidanceBuff] + target.buffs[AllTypeBuff];
    return surroundings.dice.Hits((hit - avoidance) * 0.01f + float(LevelAhead(*this, target)) * 0.05f);
}

// Rolls once and keeps the result in IsCritical. Call it before calcCriticalMultiply and the
// damage reductions, which read that flag.
bool DamageCalcParams::PreJudgementCriticalOccur()
{
    IsCritical = surroundings.dice.Hits(std::max((CriticalHitRate + buffs[SkillParameterKind::CriticalHitRate]) * 0.01f, 0.0f));
    return IsCritical;
}

float DamageCalcParams::calcCriticalMultiply() const
{
    return IsCritical ? 1 + (CriticalCorrect + buffs[CriticalBuff]) * 0.01f : 1;
}

// Each level is worth 2 percent, up to half either way: 10 levels behind gives 0.8, 10 ahead 1.2,
// and beyond 25 nothing changes.
float DamageCalcParams::calcLevelDifference(DamageCalcParams const& target) const
{
    return 1 - std::clamp(float(-LevelAhead(*this, target)) * 0.02f, -0.5f, 0.5f);
}

// Red beats green, green beats blue and blue beats red; all other pairs are equal.
Effectiveness GetEffectiveness(AttributeType attack, AttributeType receive)
{
    auto beats = [](AttributeType one, AttributeType other) {
        return (one == AttributeType::RED && other == AttributeType::GREEN) || (one == AttributeType::GREEN && other == AttributeType::BLUE)
            || (one == AttributeType::BLUE && other == AttributeType::RED);
    };
    return beats(attack, receive) ? Effectiveness::SUPERIORITY : beats(receive, attack) ? Effectiveness::INFERIORITY : Effectiveness::EQUIVALENT;
}

float DamageCalcParams::calcAttributeCorrect(DamageCalcParams const& target, float damage) const
{
    float const coefficient = AttributeCoef * 0.01f;
    if (coefficient <= 0)
        return damage;

    switch (GetEffectiveness(Attribute, target.Attribute))
    {
    case Effectiveness::SUPERIORITY: return coefficient * damage * Factor(buffs[WeakAttributeDamageBuff]);
    case Effectiveness::INFERIORITY: return damage / coefficient;
    default: return damage;
    }
}

float DamageCalcParams::GetDamageReduceBuffValue(DamageCalcParams const& target, int attackType) const
{
    if (target.reductions.IsEmpty())
        return 0;

    using enum DamageReduceCase;
    auto applies = [&](DamageReduceCase damageCase) {
        if (damageCase == None)
            return true;
        // These cases count while the target carries a DoTDamage state whose attribute has the
        // same number as the case.
        if (damageCase <= DoTElementCut)
            return std::ranges::any_of(target.states, [&](auto const& state) {
                return state->buff->Is(DoTDamage) && Master::AttributeMaster::GetByAttributeId(state->abnormalID) == int(damageCase);
            });
        // The remaining cases follow attackType in order, with DamageTypeMelee as 0, so the order
        // of the enum matters.
        return int(damageCase) - int(DamageTypeMelee) == attackType;
    };

    // A critical hit adds the reductions kept for critical hits to the ordinary ones.
    auto against = [&](DamageReduceCase damageCase, AttributeType colour) {
        return (IsCritical ? target.reductions.Value({true, damageCase, colour}) : 0) + target.reductions.Value({false, damageCase, colour});
    };

    float total = 0;
    for (auto const& [damageCase, name] : NamesOf(None))
        if (applies(damageCase))
        {
            total += against(damageCase, AttributeType::ALL);
            // An attacker of attribute ALL would otherwise count the same entry twice.
            if (Attribute != AttributeType::ALL)
                total += against(damageCase, Attribute);
        }
    return total;
}

// From 100 percent on nothing gets through. A negative sum raises the damage: -20 gives 1.2.
float DamageCalcParams::calcDamageReduce(DamageCalcParams const& target, int attackType) const
{
    float const percent = GetDamageReduceBuffValue(target, attackType);
    return percent >= 100 || IsSame(percent, 100) ? 0 : 1 - percent * 0.01f;
}

// Wears down the target's barrier and returns what exceeds it: 300 left against a hit of 500 lets
// 200 through. The durability may end below 0, which counts as gone.
float DamageCalcParams::calcBarrierDamage(DamageCalcParams& target, float damage) const
{
    if (buffs[BarrierPenetrate] > 0 || target.BarrierDurable <= 0)
        return damage;
    target.BarrierDurable -= damage;
    return std::max(-target.BarrierDurable, 0.0f);
}

float DamageCalcParams::calcAttributeBarrierDamage(DamageCalcParams& target, float damage, bool isDotDamage) const
{
    if (isDotDamage || !target.IsBarrier())
        return damage;
    float const passed = target.barriers.Absorb(damage, target.states);
    // Comes after Absorb so that the barrier is shown with what it has left.
    if (auto* player = target.AsPlayer())
        surroundings.ShowBarrier(*player);
    return passed;
}

}
