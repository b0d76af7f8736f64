#include "scenes/BeginQuest.h"

#include "api/Api.h"
#include "api/QuestApi.h"
#include "api/RankingApi.h"
#include "app/scene/PlayStory.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/SimulationSceneArgument.h"
#include "battle/OpenBattle.h"
#include "data/local/UserIngameData.h"
#include "data/quest/BattleResultData.h"
#include "data/quest/BossRushData.h"
#include "data/quest/LastStage.h"
#include "data/quest/QuestCourse.h"
#include "data/quest/SortieSession.h"
#include "data/runtime/RuntimeData.h"
#include "framework/store/LocalDataModel.h"

namespace ziz {

namespace {

bool IsOnlyStory(int eventStageId) { return Master::OrDefault(Master::EventQuestStageMaster::GetById(eventStageId)).isStory != 0; }

Task<Result> Begin(QuestType type, int stageId)
{
    auto& api = Api<QuestApi>();
    switch (type)
    {
    case QuestType::Ticket: return api.TicketQuestStart(stageId);
    case QuestType::Material: return api.MaterialQuestStart(stageId);
    case QuestType::Event: return IsOnlyStory(stageId) ? api.EventStoryQuestStart(stageId) : api.EventQuestStart(stageId);
    case QuestType::Hive: return api.StartHive(stageId);
    case QuestType::Bossrush: return api.BossRushBegin(stageId);
    default: return api.MainQuestStart(stageId);
    }
}

/// What the screens that follow ask for.
void Remember(LocalData::UserIngameData::Quest const& quest)
{
    auto& runtime = *RuntimeData::Instance();
    if (quest.type == QuestType::Event)
    {
        runtime.candidateEventId = quest.eventId;
        runtime.candidateEventStageId = quest.stageId;
    }
    if (auto const rush = quest.type == QuestType::Bossrush ? runtime.bossRushGroupData.GetBossRushQuestData(quest.stageId) : nullptr)
    {
        runtime.candidateBossRushId = rush->master.bossrushId;
        runtime.candidateBossRushQuestId = rush->id();
    }
}

/// Who takes an interrupted boss rush up again has chosen its level before.
Task<> RecallLevel(LocalData::UserIngameData::Quest quest)
{
    auto const rush = quest.type == QuestType::Bossrush ? RuntimeData::Instance()->bossRushGroupData.GetBossRushQuestData(quest.stageId) : nullptr;
    if (!rush || rush->Level > 0)
        co_return;
    co_await Api<RankingApi>().BossRushInfo(rush->master.bossrushId);
    if (rush->UserSetting)
        rush->Level = rush->UserSetting->lv;
}

Task<Result> PlayStoryStage(int storyId)
{
    co_await TellEventStory(storyId);
    Log("isBattle: {}", false);
    co_return co_await Api<QuestApi>().EventStoryQuestEnd();
}

Task<Result> EnterBattle(int battleStageId)
{
    constexpr int firstGroup = 1, onNoMap = 0;
    auto const battle = co_await Api<QuestApi>().BattleStart(firstGroup, onNoMap, battleStageId);
    if (battle)
        Battle::OpenBattle();
    co_return battle;
}

}

Task<Result> BeginQuest(QuestType type, int stageId)
{
    RuntimeData::Instance()->battleResultData.Clear();
    auto const begun = co_await Begin(type, stageId);
    if (!begun)
        co_return begun;
    auto const entered = co_await EnterQuest();
    if (!entered)
        RuntimeData::Instance()->sortieSession.StopRepeats();
    co_return entered;
}

Task<Result> EnterQuest()
{
    auto const quest = LocalDataModel::Get<LocalData::UserIngameData>()->Running();
    Remember(quest);
    co_await RecallLevel(quest);
    if (data::rt::HasMap(quest.type, quest.stageId))
    {
        SceneManager::Instance().ClearTransitionHistory();
        SceneManager::Open<SimulationSceneArgument>();
        co_return Result();
    }
    auto const stage = quest.type == QuestType::Event ? data::rt::LastStage::Get() : std::nullopt;
    if (stage && stage->master.isStory)
        co_return co_await PlayStoryStage(stage->master.storyId);
    if (stage && stage->master.storyId > 0 && stage->TellsStories(stage->isCleared))
    {
        co_await TellEventStory(stage->master.storyId);
        Log("isBattle: {}", true);
    }
    co_return co_await EnterBattle(data::rt::OnlyBattleOf(quest.type, quest.stageId));
}

Task<> TellEventStory(int storyId)
{
    AdventureSceneArgument argument;
    argument.fromScene = SceneManager::Instance().Current()->Identifier();
    argument.scenarioType = Adventure::ScenarioType::Event;
    argument.storyMasterId = storyId;
    argument.advInitialData.emplace();
    argument.advInitialData->callType = Adventure::ADVCallType::Event;
    argument.advInputData.emplace();
    argument.advInputData->scenarioId = storyId;
    co_await PlayStory(std::move(argument));
}

}
