#include "scenes/result/QuestRoutes.h"

#include "api/Api.h"
#include "api/SyncApi.h"
#include "app/scene/SceneManager.h"
#include "app/scene/UntilCalm.h"
#include "app/scene/argument/BackgroundRepeatSceneArgument.h"
#include "app/scene/argument/BossRushSceneArgument.h"
#include "app/scene/argument/CategoryTowerSceneArgument.h"
#include "app/scene/argument/EventSceneArgument.h"
#include "app/scene/argument/HomeSceneArgument.h"
#include "app/scene/argument/QuestTopSceneArgument.h"
#include "app/scene/argument/SimulationSceneArgument.h"
#include "app/scene/argument/StageSelectSceneArgument.h"
#include "data/local/UserIngameData.h"
#include "data/quest/BackgroundRepeatData.h"
#include "data/quest/BattleResultData.h"
#include "data/quest/BossRushData.h"
#include "data/quest/EventData.h"
#include "data/quest/HiveData.h"
#include "data/quest/LastStage.h"
#include "data/quest/NextSortie.h"
#include "data/quest/OrganizeInfo.h"
#include "data/quest/QuestCourse.h"
#include "data/quest/QuestMainData.h"
#include "data/quest/SortieSession.h"
#include "data/runtime/RuntimeData.h"
#include "framework/store/LocalDataModel.h"
#include "scenes/BeginQuest.h"
#include "scenes/quest/Sortie.h"
#include "scenes/quest/TicketWindows.h"
#include "scenes/simulation/MapStories.h"
#include "scenes/simulation/RepeatControls.h"
#include "ui/FollowOffer.h"
#include "ui/PlayerLevelUp.h"

namespace ziz {

namespace {

using data::rt::QuestTopData;

/// Nobody gets stuck in results because the next screen is missing.
template <class TArgument>
void Leave(TArgument argument)
{
    SceneManager::Instance().ClearTransitionHistory();
    if (Modules::Scene::IsRegistered(*argument.Identifier()))
        SceneManager::Open(std::move(argument));
    else
        SceneManager::Open<HomeSceneArgument>();
}

/// The event of the last quest, if it still runs.
std::shared_ptr<data::rt::EventData> RunningEvent()
{
    auto const& runtime = *RuntimeData::Instance();
    auto const stage = data::rt::LastStage::Get();
    auto event = runtime.eventGroupData.GetEventData(stage ? stage->master.eventId : runtime.candidateEventId);
    return event && event->isEventActive() ? event : nullptr;
}

void OpenQuestTop(QuestType tab)
{
    QuestTopSceneArgument argument;
    argument.firstOpenTab = tab;
    Leave(std::move(argument));
}

/// Where the last stage is.
void OpenStages()
{
    StageSelectSceneArgument argument;
    if (auto const last = data::rt::LastStage::Get())
    {
        argument.chapterId = last->master.chapterId;
        argument.difficulty = Difficulty(last->master.difficulty);
    }
    Leave(std::move(argument));
}

/// Back to its floors, unless the day on which it was open is over.
void OpenTower()
{
    auto& hive = RuntimeData::Instance()->hiveData;
    auto const* floor = Master::HiveStageMaster::GetById(QuestTopData::LastQuestStageId());
    if (floor && !hive.isReturnBattle && hive.IsHeldHive())
    {
        CategoryTowerSceneArgument argument;
        argument.hiveId = floor->hiveId;
        return Leave(std::move(argument));
    }
    hive.currentDayOfWeek = data::rt::HiveData::GetHeldDayOfWeek();
    OpenQuestTop(QuestType::Hive);
}

void OpenBossRush()
{
    auto& runtime = *RuntimeData::Instance();
    BossRushSceneArgument argument;
    argument.bossRushId = std::exchange(runtime.candidateBossRushId, 0);
    argument.bossRushQuestId = std::exchange(runtime.candidateBossRushQuestId, 0);
    auto const rush = runtime.bossRushGroupData.GetBossRushData(argument.bossRushId);
    argument.lastScore = rush && rush->total ? rush->total->score : 0;
    Leave(std::move(argument));
}

/// The stories that end a quest: on its map, or after its only battle.
Task<> TellEnd(Scenes shown, bool hasMap)
{
    if (hasMap)
        co_return co_await PlayMapStories(shown, SimulationAdvCondition::End);
    auto const stage = data::rt::LastStage::Get();
    if (stage && stage->master.storyId1 > 0 && stage->TellsStories(RuntimeData::Instance()->battleResultData.wasStageCleared))
        co_await TellEventStory(stage->master.storyId1);
}

/// To where the last quest was chosen.
void OpenItsStages()
{
    switch (QuestTopData::LastQuestType())
    {
    case QuestType::Main: return OpenStages();
    case QuestType::Hive: return OpenTower();
    case QuestType::Ticket:
    case QuestType::Material: return OpenQuestTop(QuestTopData::LastQuestType());
    case QuestType::Event:
        if (auto const event = RunningEvent())
        {
            EventSceneArgument argument;
            argument.eventId = event->id();
            argument.showListPage = argument.isFromBattle = true;
            if (auto const last = data::rt::LastStage::Get())
                argument.selectedDifficulty = Difficulty(last->master.difficulty);
            return Leave(std::move(argument));
        }
        [[fallthrough]];
    default: Leave(HomeSceneArgument());
    }
}

/// Where the player comes to: the tickets that a defeat gives back, and among stages his new level. Towers and home don't tell of it.
Task<> TellThere()
{
    co_await UntilCalm();
    bool const isWon = RuntimeData::Instance()->battleResultData.status == data::rt::ResultStatus::Win;
    if (!isWon && QuestTopData::LastQuestType() == QuestType::Ticket)
        co_await ShowReturnedTickets(QuestTopData::LastQuestStageId());
    if (QuestTopData::LastQuestType() != QuestType::Hive && SceneManager::Instance().Current()->Identifier() != Scenes::Home)
        co_await ShowPlayerLevelUp();
}

/// On the page of its event, where the player can still stop the squads.
Task<> RepeatBattle(QuestType type, int stageId, RepeatPlay repeat)
{
    co_await UntilCalm();
    co_await ShowPlayerLevelUp();
    if (auto const stage = SortieStage::Find(type, stageId))
        co_await SortieTo(*stage, repeat);
    auto const runtime = RuntimeData::Instance();  // none at the title
    if (runtime && !LocalDataModel::Get<LocalData::UserIngameData>()->IsQuestRunning())
        runtime->sortieSession.StopRepeats();
}

/// The same stage once more, by the same squads. Whether that can be is asked before it begins.
Task<> RepeatQuest()
{
    co_await Api<SyncApi>().UserInfo();
    auto const stage = data::rt::LastStage::Get();
    if (!stage)  // its event is over
        co_return LeaveQuest();
    auto const type = stage->questType;
    int const stageId = stage->master.id;
    auto& session = RuntimeData::Instance()->sortieSession;
    if (auto const reason = session.repeat.WhyNotAgain(type, stageId); reason != RepeatStop::None)
    {
        co_await EndRepeats(reason);
        co_return LeaveQuest();
    }
    auto repeat = session.repeat;
    repeat.CountPlay();
    if (!data::rt::HasMap(type, stageId))
    {
        OpenItsStages();
        co_return RepeatBattle(type, stageId, repeat).Forget();
    }
    data::rt::OrganizeInfo::SetSortieAgain();
    auto const next = NextSortie::Open(type, stageId);
    next->repeat = repeat;
    auto const begun = co_await BeginQuest(type, stageId);
    if (!begun)
        LeaveQuest();
}

}

void LeaveForFirstStages()
{
    auto& runtime = *RuntimeData::Instance();
    runtime.candidateBossRushId = runtime.candidateBossRushQuestId = 0;
    runtime.sortieSession.StopRepeats();
    Leave(StageSelectSceneArgument());
}

void LeaveQuest(bool isToHome)
{
    RuntimeData::Instance()->sortieSession.StopRepeats();  // from now on a help may open by itself
    if (isToHome)
        Leave(HomeSceneArgument());
    else
        OpenItsStages();
    TellThere().Forget();
}

Task<> RouteAfterBattle(Scenes shown)
{
    auto const& runtime = *RuntimeData::Instance();
    if (runtime.candidateBossRushQuestId != 0)
        co_return OpenBossRush();

    auto const& result = runtime.battleResultData;
    auto const lender = result.FollowUser;
    bool const isWon = result.status == data::rt::ResultStatus::Win;
    bool const hasMap = data::rt::HasMap(QuestTopData::LastQuestType(), QuestTopData::LastQuestStageId());
    if (data::rt::StateAfterBattle(hasMap, isWon, result.IsFinalBattle) == data::rt::QuestState::Begun)
    {
        SimulationSceneArgument argument;
        argument.isFromBattle = true;
        co_return SceneManager::Open(argument);
    }
    auto const& session = runtime.sortieSession;
    auto const background = runtime.backgroundRepeatData.state;
    if (isWon && session.autoPlay && session.repeat.IsOn() && background == data::rt::BackgroundRepeatState::None)
        co_return co_await RepeatQuest();
    if (isWon)
    {
        co_await OfferFollow(lender);
        co_await TellEnd(shown, hasMap);
    }
    if (isWon && background == data::rt::BackgroundRepeatState::FirstLoop)
    {
        BackgroundRepeatSceneArgument argument;
        argument.fromScene = shown;
        argument.bgmMasterId = Sounds::Bgm_TacticsStory;
        co_return Leave(std::move(argument));
    }
    if (background == data::rt::BackgroundRepeatState::FirstLoop)
        co_await EndBackgroundRepeat();
    LeaveQuest();
}

}
