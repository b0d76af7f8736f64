#include "battle/flow/BattleSurroundings.h"

#include "battle/BattleContext.h"
#include "rules/PlayerDamageCalcParams.h"

namespace ziz::Battle {

BattleSurroundings::BattleSurroundings(BattleContext& battle) : Surroundings(battle.dice), battle(battle) {}

std::span<PlayerDamageCalcParams* const> BattleSurroundings::Units() const
{
    records.clear();
    for (auto* unit : battle.units->ActiveUnits())
        records.push_back(&unit->Record());
    return records;
}

PlayerDamageCalcParams* BattleSurroundings::LeastHpUnit(AttributeType attribute) const
{
    auto* unit = battle.units->LeastHpUnit(attribute);
    return unit ? &unit->Record() : nullptr;
}

bool BattleSurroundings::IsExistDeadAvoidSkill() const { return battle.units->IsExistDeadAvoidSkill(); }

void BattleSurroundings::ShowHeal(PlayerDamageCalcParams& record, int healed)
{
    if (auto const* unit = battle.units->FindActive(record.unit.unitNumber))
        battle.hud->PopHeal(healed, *unit);
}

void BattleSurroundings::ShowBarrier(PlayerDamageCalcParams& record)
{
    auto* unit = battle.units->FindActive(record.unit.unitNumber);
    if (!unit)
        return;
    bool const usesSkill = unit->IsEnableCharacterSkill() || unit->IsEnableZurSkill();  // which shows it in the end
    unit->ShowSwitchBarrierEffect(record.IsBarrier() && !usesSkill);
}

void BattleSurroundings::ShowLog(PlayerDamageCalcParams const& record, LogSkillStatus status, BuffParam const& buff)
{
    if (auto const line = log.Tell(record.unit, status, buff))
        Tell(*line);
}

void BattleSurroundings::UpdateDps(float seconds)
{
    if (std::exchange(lastDamage, windowDamage) != windowDamage)
        stopsIn = 5;
    else if ((stopsIn -= seconds) <= 0)
        windowDamage = lastDamage = 0, windowTime = 0;

    windowTime += seconds;
}

}
