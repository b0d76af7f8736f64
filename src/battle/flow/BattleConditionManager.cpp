#include "battle/flow/BattleConditionManager.h"

#include "battle/BattleContext.h"

namespace ziz::Battle {

namespace {

/// The defeat comes once the player has seen the gate, or his last unit, fall.
bool IsLost(UnitRoster const& roster)
{
    auto const& units = roster.AllUnits();
    bool const isGateLost = std::ranges::any_of(units, [](auto const* unit) { return unit->IsGate() && unit->IsDead(); });
    return isGateLost || (std::ranges::any_of(units, &PlayerUnit::IsDead) && std::ranges::all_of(units, [](auto const* unit) { return unit->IsGate() || unit->IsDead(); }));
}

}

void BattleConditionManager::Init()
{
    auto const& stage = battle.setup.stage;
    objectives = {{stage.objectiveId1, false}, {stage.objectiveId2, false}, {stage.objectiveId3, false}};
}

void BattleConditionManager::CheckUpdate()
{
    bool const isTimeOver = battle.time.RemainTime() <= 0;
    bool const isSurvival = battle.setup.stage.victryCondisionType == BattleConditionType::Survive;
    if ((isSurvival ? isTimeOver : battle.enemies->IsEnded()) && !IsLost(*battle.units))
        Decide(ResultStatus::Win);
}

void BattleConditionManager::NoticeTimeUp()
{
    if (battle.setup.stage.victryCondisionType != BattleConditionType::Survive)
        Decide(ResultStatus::Lose);
}

void BattleConditionManager::Decide(ResultStatus status)
{
    if (result)
        return;
    result = status;

    battle.hitStops.EndAll();
    battle.enemies->ForceStop();
    battle.units->Stop();
    battle.lockOns.ReleaseAll();
    battle.hud->Finish();

    if (status == ResultStatus::Win)
        for (auto& [id, isReached] : objectives)
            CheckObjective(id, isReached);
}

void BattleConditionManager::CheckObjective(int id, bool& isReached) const
{
    auto const* objective = Master::BattleObjectiveMaster::GetById(id);
    if (!objective)
        return;

    switch (objective->objectiveKind)
    {
    case BattleObjectiveType::AllEnemies: isReached = battle.enemies->IsEnded(); break;
    case BattleObjectiveType::Survive: isReached = battle.units->ActiveUnits().size() >= battle.setup.squad.size(); break;
    case BattleObjectiveType::Time: isReached = true; break;
    case BattleObjectiveType::Time2: isReached = battle.time.TotalTime() <= float(objective->param1); break;
    }
}

void BattleConditionManager::CountDefeat(EnemyType type)
{
    auto found = std::ranges::find(defeated, type, &std::pair<EnemyType, int>::first);
    if (found == defeated.end())
        defeated.emplace_back(type, 1);
    else
        ++found->second;
}

int BattleConditionManager::DefeatedEnemies() const
{
    int count = 0;
    for (auto const& [type, ofType] : defeated)
        count += ofType;
    return count;
}

int BattleConditionManager::DefeatedEnemies(EnemyType type) const
{
    auto found = std::ranges::find(defeated, type, &std::pair<EnemyType, int>::first);
    return found == defeated.end() ? 0 : found->second;
}

}
