#include "battle/flow/BattleMiniAdventureManager.h"

#include "battle/BattleContext.h"
#include "data/quest/ResultStatus.h"
#include "platform/Log.h"

namespace ziz::Battle {

void BattleMiniAdventureManager::Init()
{
    if (battle.setup.isStageCleared && !battle.setup.isForceStoryPlay)
        return;
    for (auto const* row : battle.setup.stories)
        stories.push_back({row});
}

void BattleMiniAdventureManager::Update()
{
    for (auto& story : stories)
        if (!story.isQueued && HasCome(*story.row) && IsAllowed(*story.row))
        {
            story.isQueued = true;
            queue.push_back(story.row);
        }

    if (isPlaying || queue.empty())
        return;
    auto const* next = queue.front();
    queue.erase(queue.begin());
    Play(battle, next->storyId, next->gameStop).Forget();
}

bool BattleMiniAdventureManager::HasCome(Master::BattleAdvRecord const& row) const
{
    auto const& conditions = battle.conditions;
    bool const isWon = conditions.IsGameEnd() && conditions.Result() == ResultStatus::Win;

    switch (row.conditionType)
    {
    case BattleAdvCondition::Start: return battle.time.TotalTime() >= float(row.param1);
    case BattleAdvCondition::End: return isWon;
    case BattleAdvCondition::FinalEnd: return isWon && battle.setup.isFinalBattle;
    case BattleAdvCondition::DefeatedTotal: return conditions.DefeatedEnemies() >= row.param1;
    case BattleAdvCondition::DefeatedEnemy:
    {
        int const count = conditions.DefeatedEnemies(EnemyType(row.param2));
        return count > 0 && count >= row.param1;
    }
    case BattleAdvCondition::Spawn:
        return std::ranges::any_of(battle.enemies->Enemies(), [&](auto* enemy) { return int(enemy->Stats().type) == row.param1; });
    case BattleAdvCondition::SpawnEnemy:
        return std::ranges::any_of(battle.enemies->Spawners(), [&](SpawnerState const& spawner) {
            return spawner.id == row.param1 && (row.param2 == 0 ? spawner.spawnCount > 0 : spawner.dieCount >= row.param2);
        });
    }
    return false;
}

bool BattleMiniAdventureManager::IsAllowed(Master::BattleAdvRecord const& row) const
{
    auto before = std::ranges::find(stories, row.preAvdId, [](Story const& story) { return story.row->id; });
    return row.preAvdId == 0 || before == stories.end() || before->isQueued;
}

Task<> BattleMiniAdventureManager::Play(BattleContext& battle, int storyId, bool isStopping)
{
    battle.stories.isPlaying = true;
    try
    {
        std::function<void(bool)> const started = [&battle](bool isHolding) {
            if (!isHolding)
                return;
            battle.lockOns.area.ReleaseAll();
            battle.lockOns.multi.ReleaseAll();
            battle.time.SetPause(PauseReason::Story, true);
        };
        co_await battle.host->PlayStory(storyId, isStopping, started);
    }
    catch (Cancelled const&)
    {
        // Its screen was left: no fault.
    }
    catch (...)
    {
        LogException(std::current_exception(), fmt::format("story {} of a battle", storyId));
    }
    battle.time.SetPause(PauseReason::Story, false);
    battle.stories.isPlaying = false;
}

Task<> BattleMiniAdventureManager::PlayTutorial(BattleContext& battle, int storyId)
{
    co_await Until([&battle] { return !battle.stories.isPlaying; });
    co_await Play(battle, storyId, true);
}

}
