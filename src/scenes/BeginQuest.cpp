#include "scenes/BeginQuest.h"

#include "api/Api.h"
#include "api/QuestApi.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/SimulationSceneArgument.h"
#include "battle/OpenBattle.h"
#include "data/quest/BossRushData.h"
#include "data/quest/StageDemands.h"
#include "data/runtime/RuntimeData.h"

namespace ziz {

namespace {

Task<Result> Begin(QuestType type, int stageId)
{
    auto& api = Api<QuestApi>();
    switch (type)
    {
    case QuestType::Ticket: return api.TicketQuestStart(stageId);
    case QuestType::Material: return api.MaterialQuestStart(stageId);
    case QuestType::Event: return api.EventQuestStart(stageId);
    case QuestType::Hive: return api.StartHive(stageId);
    case QuestType::Bossrush: return api.BossRushBegin(stageId);
    default: return api.MainQuestStart(stageId);
    }
}

/// What the screens that follow ask for.
void Remember(QuestType type, int stageId)
{
    auto& runtime = *RuntimeData::Instance();
    if (type == QuestType::Event)
        runtime.candidateEventStageId = stageId;
    if (auto const rush = type == QuestType::Bossrush ? runtime.bossRushGroupData.GetBossRushQuestData(stageId) : nullptr)
    {
        runtime.candidateBossRushId = rush->master.bossrushId;
        runtime.candidateBossRushQuestId = rush->id();
    }
}

}

Task<bool> BeginQuest(QuestType type, int stageId)
{
    auto const stage = data::rt::DemandsOf(type, stageId);
    if (!stage)
        co_return false;
    auto const quest = co_await Begin(type, stageId);
    if (!quest)
        co_return false;
    Remember(type, stageId);
    if (!stage->hasMap)
        co_return co_await BeginOnlyBattle(stage->battleStageId);
    SceneManager::Instance().ClearTransitionHistory();
    SceneManager::Open<SimulationSceneArgument>();
    co_return true;
}

Task<bool> BeginOnlyBattle(int battleStageId)
{
    constexpr int firstGroup = 1, onNoMap = 0;
    auto const battle = co_await Api<QuestApi>().BattleStart(firstGroup, onNoMap, battleStageId);
    if (battle)
        Battle::OpenBattle();
    co_return bool(battle);
}

}
