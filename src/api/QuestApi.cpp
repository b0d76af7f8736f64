#include "api/QuestApi.h"

#include "data/local/UserIngameData.h"
#include "data/local/UserSortieLendingData.h"
#include "data/quest/HiveData.h"
#include "data/quest/NextSortie.h"
#include "data/quest/SimulationMap.h"
#include "data/quest/StageDemands.h"
#include "data/runtime/RuntimeData.h"
#include "data/tracking/AttributionManager.h"
#include "framework/CrashReportManager.h"
#include "framework/store/LocalDataModel.h"
#include "master/event/Event.h"
#include "master/quest/MaterialQuest.h"
#include "master/quest/TicketQuest.h"

namespace ziz {

using data::rt::CampaignBoon;
using LocalData::UserIngameData, LocalData::UserSortieLendingData;

namespace {

constexpr auto NoStamina = "スタミナが足りない", NoTickets = "チケットが足りない";

auto Running()
{
    return LocalDataModel::Get<UserIngameData>();
}

Result Refuse(char const* reason)
{
    return Result::Refused(ResultCode::Fatal, reason);
}

std::string_view FinishPath(QuestType type)
{
    switch (type)
    {
    case QuestType::Ticket: return "quest/ticket/finish";
    case QuestType::Material: return "quest/material/finish";
    case QuestType::Event: return "event/quest/stage/finish";
    default: return "quest/main/finish";
    }
}

/// Kept before the server is asked: if its answer is lost, the quest may go on after a restart.
std::shared_ptr<UserSortieLendingData const> SendLent(LocalData::LentUnit const& unit)
{
    auto const lending = LocalDataModel::Get<UserSortieLendingData>();
    if (!lending->IsValid() && !unit.IsValid())
        return lending;  // as for most quests
    lending->SendOut(unit);
    lending->Save();
    return lending;
}

/// What runs on the server runs here, too.
void Enter(UserIngameData::Quest begun)
{
    NextSortie::HandOver(begun.type, begun.stageId);
    Running()->StartQuest(std::move(begun));
    Running()->Save();
}

/// The quest is over on this device.
void Forget()
{
    RuntimeData::Instance()->simulationData.PartClear();
    Running()->EndQuest(RuntimeData::Instance()->userStatus->followUseCount);
    Running()->Save();

    auto const lending = LocalDataModel::Get<UserSortieLendingData>();
    lending->LendingUnitNumber = lending->unitNumber;
    lending->LendingGroupNumber = lending->groupNumber;
    SendLent({});
    RuntimeData::Instance()->backgroundRepeatData.questEndTime = ServerClock::NetworkTime();
}

}

Task<Result> QuestApi::Start(std::string path, QuestType type, int stageId, int stamina)
{
    auto& runtime = *RuntimeData::Instance();
    if (runtime.userStatus.Stamina() < stamina)
        co_return Refuse(NoStamina);
    auto const quest = Running();
    QUEST_START_REQ request{.stageId = stageId, .eventId = type == QuestType::Event ? runtime.candidateEventId : 0,
                            .organizeNumber1 = quest->SortieSquad(1), .organizeNumber2 = quest->SortieSquad(2)};
    if (auto const lending = SendLent(NextSortie::LentTo(type, stageId)); lending->IsValid())
    {
        request.unitCharacterId = lending->userCharacterId;
        request.unitZurId = lending->userZurId;
        request.unitUserId = lending->userId;
    }
    auto reply = co_await Send<QUEST_START_RES>(std::move(path), request, BringsChanges);
    if (!reply)
    {
        SendLent({});
        co_return reply.result;
    }
    int const lent = RuntimeData::Instance()->userStatus->followUseCount - (request.unitUserId != 0);
    Enter({.type = type, .stageId = stageId, .id = reply->userStageId, .eventId = request.eventId, .lentBefore = std::max(lent, 0)});
    CrashReportManager::AddGlobalMetadata(Section::App, "lastQuestStageId", fmt::to_string(stageId));
    RuntimeData::Instance()->backgroundRepeatData.questStartTime = ServerClock::NetworkTime();
    co_return reply.result;
}

Task<Result> QuestApi::MainQuestStart(int stageId)
{
    auto const& stage = Master::OrDefault(Master::QuestStageMaster::GetById(stageId));
    return Start("quest/main/begin", QuestType::Main, stageId, data::rt::CampaignsOn(stage).Change(CampaignBoon::Stamina, stage.stamina));
}

Task<Result> QuestApi::TicketQuestStart(int stageId)
{
    auto const& stage = Master::OrDefault(Master::TicketQuestStageMaster::GetById(stageId));
    auto const& items = RuntimeData::Instance()->itemData;
    int const tickets = items.getItemNum(stage.ticketId) + items.getItemNum(ServerConstants::Instance().questAlmighty);
    if (stage.ticketId != 0 && tickets < stage.ticketQuantity)
        co_return Refuse(NoTickets);
    co_return co_await Start("quest/ticket/begin", QuestType::Ticket, stageId, stage.stamina);
}

Task<Result> QuestApi::MaterialQuestStart(int stageId)
{
    return Start("quest/material/begin", QuestType::Material, stageId, Master::OrDefault(Master::MaterialQuestStageMaster::GetById(stageId)).stamina);
}

Task<Result> QuestApi::EventQuestStart(int stageId)
{
    return Start("event/quest/stage/begin", QuestType::Event, stageId, Master::OrDefault(Master::EventQuestStageMaster::GetById(stageId)).stamina);
}

Task<Result> QuestApi::EventStoryQuestStart(int stageId)
{
    return Start("event/quest/stage/story/begin", QuestType::Event, stageId, 0);
}

Task<Result> QuestApi::StartHive(int stageId)
{
    return Start("hive/begin", QuestType::Hive, stageId, Master::OrDefault(Master::HiveStageMaster::GetById(stageId)).stamina);
}

Task<Result> QuestApi::BossRushBegin(int bossRushQuestId)
{
    BOSS_RUSH_BEGIN_REQ request{bossRushQuestId, Running()->SortieSquad(1)};
    auto reply = co_await Send<BOSS_RUSH_BEGIN_RES>("bossrush/begin", request, BringsChanges);
    if (reply)
        Enter({.type = QuestType::Bossrush, .stageId = bossRushQuestId, .id = reply->userQuestId});
    co_return reply.result;
}

Task<Result> QuestApi::MainQuestHardModePurchases()
{
    auto reply = co_await Send<ChangedRecords>("shop/challenge/purchase", QUEST_HARDMODE_PURCHASE_REQ(), BringsChanges);
    co_return reply.result;
}

Task<Result> QuestApi::Finish(std::string path, auto request, unsigned flags)
{
    auto const reply = co_await Send<ChangedRecords>(std::move(path), std::move(request), BringsChanges | flags);
    Forget();
    co_return reply.result;
}

Task<Result> QuestApi::QuestEnd(unsigned flags)
{
    auto const quest = Running()->Running();
    auto const battle = Running()->Fight();
    if (quest.type == QuestType::Bossrush)
    {
        BOSS_RUSH_FINISH_REQ const request{quest.id, battle.isWon};
        co_return co_await Finish("bossrush/finish", request, flags);
    }
    if (quest.type == QuestType::Hive)
    {
        HIVE_FINISH_REQ const request{quest.id, battle.isWon};
        auto const ended = co_await Finish("hive/finish", request, flags);
        if (ended)
            co_await HiveInfo();
        co_return ended;
    }
    auto& runtime = *RuntimeData::Instance();
    if (quest.type == QuestType::Event)
        runtime.lastEventStageId = std::exchange(runtime.candidateEventStageId, 0);
    if (quest.type == QuestType::Main && battle.isWon && battle.isFinal)
        Tracking::AttributionManager::Instance().QuestFinish(quest.stageId);
    QUEST_END_REQ const request{quest.id, battle.stars[0], battle.stars[1], battle.stars[2]};
    co_return co_await Finish(std::string(FinishPath(quest.type)), request, flags);
}

Task<Result> QuestApi::EventStoryQuestEnd()
{
    auto& runtime = *RuntimeData::Instance();
    runtime.lastEventStageId = std::exchange(runtime.candidateEventStageId, 0);
    return Finish("event/quest/stage/story/finish", QUEST_END_REQ{Running()->Running().id, true, true, true});
}

Task<Result> QuestApi::HiveInfo(int hiveId)
{
    HIVE_INFO_REQ request{hiveId};
    auto reply = co_await Send<HIVE_INFO_RES>("hive/info", request, BringsChanges);
    if (reply)
        RuntimeData::Instance()->hiveData.SetUserHiveStageData(reply->userHiveStage);
    co_return reply.result;
}

Task<Result> QuestApi::TakeRunningQuest()
{
    using data::rt::QuestState;
    auto const told = co_await Send<QUEST_RUNNING_RES>("quest/running");
    if (!told)
        co_return told.result;
    auto const quest = Running();
    if (told->userQuestStageId == 0)
    {
        Forget();
        co_return told.result;
    }
    auto const& stage = Master::OrDefault(told->questType == QuestType::Event ? Master::EventQuestStageMaster::GetById(told->questStageId) : nullptr);
    quest->StartQuest({.type = told->questType, .stageId = told->questStageId, .id = told->userQuestStageId, .eventId = stage.eventId,
                       .lentBefore = told->followUseCount});
    auto const squadOf = [&](size_t place) { return place < told->organizeNumbers.size() ? told->organizeNumbers[place] : 0; };
    quest->SendOut(squadOf(0), squadOf(1));
    quest->Save();

    bool const isOver = told->state == QuestState::Won || told->state == QuestState::Lost;
    if (isOver || told->questType == QuestType::Bossrush)
        co_return co_await QuestEnd(TakesRefusals);  // else nobody would get past the title
    co_return told.result;
}

}
