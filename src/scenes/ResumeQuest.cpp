#include "scenes/ResumeQuest.h"

#include "api/Api.h"
#include "api/QuestApi.h"
#include "app/scene/argument/SimulationSceneArgument.h"
#include "app/window/CannedWindows.h"
#include "data/local/UserIngameData.h"
#include "data/quest/BackgroundRepeatData.h"
#include "data/quest/EventData.h"
#include "data/quest/HiveData.h"
#include "data/quest/OrganizeInfo.h"
#include "data/quest/QuestMainData.h"
#include "data/quest/SortieSession.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/TutorialManager.h"
#include "framework/store/LocalDataModel.h"
#include "scenes/BeginQuest.h"
#include "scenes/quest/TicketWindows.h"

namespace ziz {

namespace {

constexpr auto Question = "中断中のクエストがあります。\n再開しなかった場合、中断中のクエストは\n破棄され、再開できなくなります。\n中断中のクエストを再開しますか？";

std::shared_ptr<LocalData::UserIngameData> Running() { return LocalDataModel::Get<LocalData::UserIngameData>(); }

/// These have no map: they are one battle.
bool IsBattleOnly()
{
    auto const type = Running()->questType;
    return type == QuestType::Ticket || type == QuestType::Material || type == QuestType::Hive;
}

}

bool IsQuestInterrupted()
{
    auto const quest = Running();
    if (!quest->IsQuestRunning() || quest->questType == QuestType::None)
        return false;
    if (quest->questType != QuestType::Event)
        return IsBattleOnly() || TutorialManager::Instance().IsEnd();
    auto const& events = RuntimeData::Instance()->eventGroupData;
    auto const stage = events.GetEventQuestStage(quest->questStageId);
    auto const event = stage ? events.GetEventData(stage->master.eventId) : nullptr;
    return event && event->isEventActive();
}

namespace {

/// False if the battle can't go on: its squad is gone, or the server refuses.
Task<bool> ReturnToBattle()
{
    constexpr int firstGroup = 1;
    auto const quest = Running();
    auto& runtime = *RuntimeData::Instance();
    if (runtime.sortieData.Groups.empty())
        data::rt::OrganizeInfo::SetSortie(quest->SortieSquad(firstGroup), 0);
    bool const isBegun = co_await BeginOnlyBattle(quest->battleStageId);
    if (isBegun)
        RuntimeData::Instance()->hiveData.isReturnBattle = quest->questType == QuestType::Hive;
    co_return isBegun;
}

bool HasMap()
{
    auto const quest = Running();
    auto const* event = quest->questType == QuestType::Event ? Master::EventMaster::GetById(quest->lastEventId) : nullptr;
    return !IsBattleOnly() && (!event || event->skipSimulation == 0);
}

Task<> Resume()
{
    auto const quest = Running();
    quest->isSuspendBattle = true;
    quest->Save();
    auto& runtime = *RuntimeData::Instance();
    runtime.backgroundRepeatData.Clear();
    runtime.sortieSession.repeat.Stop();
    if (quest->questType == QuestType::Event)
    {
        runtime.candidateEventId = quest->lastEventId;
        runtime.candidateEventStageId = quest->lastQuestStageId;
    }
    if (HasMap())
        co_return SceneManager::Open<SimulationSceneArgument>();
    co_await ReturnToBattle();
}

/// A battle that has begun counts as lost.
Task<bool> GiveUp()
{
    bool const isFighting = !HasMap() && Running()->battleStageId != 0;
    if (isFighting)
    {
        BattleOutcome const lost;
        auto const ended = co_await Api<QuestApi>().BattleEnd(lost);
        if (!ended)
            co_return false;
    }
    else
        co_await Api<QuestApi>().QuestEnd();
    if (Running()->questType == QuestType::Ticket)
        co_await ShowReturnedTickets(Running()->questStageId);
    RuntimeData::Instance()->backgroundRepeatData.Clear();
    RuntimeData::Instance()->sortieSession.repeat.Stop();
    Running()->FlushInterruptedData();
    Running()->Save();
    co_return true;
}

}

Task<bool> MayLeaveInterruptedQuest(bool mayIgnore)
{
    if (!IsQuestInterrupted())
        co_return true;
    auto const answer = co_await DialogManager::Open<AttentionMessageType3Window>(Question, mayIgnore);
    if (answer == WindowResult::Cancel)
    {
        bool const isGivenUp = co_await GiveUp();
        co_return isGivenUp;
    }
    if (answer == WindowResult::Ok)
        co_await Resume();
    co_return false;
}

Task<> GoToQuests(std::function<void()> way)
{
    bool const isFree = co_await MayLeaveInterruptedQuest();
    if (isFree)
        way();
}

}
