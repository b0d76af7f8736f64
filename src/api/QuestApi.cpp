#include "api/QuestApi.h"

#include "api/WonGoods.h"
#include "data/local/UserIngameData.h"
#include "data/local/UserRecycleData.h"
#include "data/local/UserSortieLendingData.h"
#include "data/quest/BackgroundRepeatData.h"
#include "data/quest/BattleData.h"
#include "data/quest/BossRushData.h"
#include "data/quest/Evaluation.h"
#include "data/quest/EventData.h"
#include "data/quest/HiveData.h"
#include "data/quest/LastStage.h"
#include "data/quest/OrganizeInfo.h"
#include "data/quest/StageDemands.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/TutorialManager.h"
#include "data/tracking/AttributionManager.h"
#include "data/tracking/EngagementManager.h"
#include "framework/store/LocalDataModel.h"
#include "master/event/Event.h"
#include "master/quest/MaterialQuest.h"
#include "master/quest/TicketQuest.h"

namespace ziz {

using data::rt::CampaignBoon, data::rt::ItemContainer, data::rt::ResultStatus;
using LocalData::UserIngameData, LocalData::UserSortieLendingData;

namespace {

constexpr auto NoStamina = "スタミナが足りない", NoTickets = "チケットが足りない";

auto Running()
{
    return LocalDataModel::Get<UserIngameData>();
}

auto& RepeatData()
{
    return RuntimeData::Instance()->backgroundRepeatData;
}

Result Refuse(char const* reason)
{
    return Result::Refused(ResultCode::Fatal, reason);
}

/// The borrowed unit, if one takes part.
std::shared_ptr<UserSortieLendingData> Borrowed()
{
    auto const lending = LocalDataModel::Get<UserSortieLendingData>();
    return lending->isValid && lending->IsValid() ? lending : nullptr;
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

/// As the server counts battles.
int BattleTypeOf(QuestType type, int stageId)
{
    switch (type)
    {
    case QuestType::Main: return 1;
    case QuestType::Material: return 2;
    case QuestType::Ticket: return 3;
    case QuestType::Hive: return 6;
    case QuestType::Bossrush: return 8;
    case QuestType::Event:
    {
        auto const& stage = Master::OrDefault(Master::EventQuestStageMaster::GetById(stageId));
        return Master::OrDefault(Master::EventMaster::GetById(stage.eventId)).kind == EventKind::DefenseBattle ? 7 : 4;
    }
    default: return 0;
    }
}

bool HasMap(UserIngameData::Quest const& quest) { return data::rt::HasMap(quest.type, quest.stageId); }

/// The stars of a won stage of the main quest or of an event. Those of other quests are the goals of their battle.
std::array<bool, 3> StarsOf(UserIngameData const& played, BattleOutcome const& outcome)
{
    std::array<bool, 3> stars{};
    auto const& quest = played.Running();
    if (quest.type != QuestType::Main && quest.type != QuestType::Event)
    {
        for (size_t i = 0; i < std::min(stars.size(), outcome.goals.size()); ++i)
            stars[i] = outcome.goals[i].second;
        return stars;
    }
    if (outcome.status != ResultStatus::Win || !played.Fight().isFinal)
        return stars;
    auto const map = HasMap(quest) ? RuntimeData::Instance()->simulationData.map : nullptr;
    auto const* stage = quest.type == QuestType::Event ? Master::EventQuestStageMaster::GetById(quest.stageId)
                                                       : Master::QuestStageMaster::GetById(quest.stageId);
    auto const goals = map ? map->achievements : Master::OrDefault(stage).Achievements();
    for (size_t i = 0; i < stars.size(); ++i)
        stars[i] = data::rt::CheckEvaluation(goals[i], map.get(), outcome.areAllEnemiesGone);
    return stars;
}

/// What the results show as "before": taken when the battle is over and nothing is merged yet.
data::rt::BattleResultData Before(UserIngameData const& played, BattleOutcome const& outcome)
{
    auto const& runtime = *RuntimeData::Instance();
    auto const& battle = played.Fight();
    auto const stage = data::rt::LastStage::Get();
    data::rt::BattleResultData result{
        .status = outcome.status, .battleStageId = battle.stageId, .sortieGroupId = battle.squad, .enemyId = battle.enemy,
        .simulationId = played.Running().mapId, .IsFinalBattle = battle.isFinal, .wasStageCleared = stage && stage->isCleared,
        .PlayerLevelBefore = runtime.userStatus.playerLevel(), .PlayerExpBefore = runtime.userStatus->playerExp,
        .BattleAchievementGoalResult = outcome.goals, .damageReport = outcome.damageReport};
    if (auto const group = runtime.sortieData.getGroup(battle.squad))
        for (auto const& unit : group->Units)
            if (auto const pilot = unit.Character(); pilot && !UserData::Instance()->IsLending(*pilot->UserData()))
                result.LevelExpBeforeList.push_back({pilot->Id(), pilot->Level(), pilot->Exp()});
    for (auto const& item : runtime.itemData.getItems(ItemKind::CharacterExceedLimit))
        result.characterFragments[item->itemId()] = item->amount();
    if (auto const lending = Borrowed())
        result.FollowUser = lending->userInfo;
    return result;
}

/// What the battle did to the map of its quest.
void MarkOnMap(UserIngameData::Battle const& battle, bool isWon)
{
    auto& runtime = *RuntimeData::Instance();
    if (isWon && runtime.simulationData.map)
        runtime.simulationData.map->RemoveEnemy(battle.enemy);
    auto const group = runtime.sortieData.getGroup(battle.squad);
    if (!isWon && group)
        for (auto& unit : group->Units)
            unit.record.userUnitCurrentHp = 0;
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
    data::rt::OrganizeInfo::ClearLendingUnit();
    RepeatData().questEndTime = ServerClock::NetworkTime();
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
    if (auto const lending = Borrowed())
    {
        request.unitCharacterId = lending->userCharacterId;
        request.unitZurId = lending->userZurId;
        request.unitUserId = lending->userId;
    }
    auto reply = co_await Send<QUEST_START_RES>(std::move(path), request, Choice);
    if (!reply)
        co_return reply.result;

    int const lent = RuntimeData::Instance()->userStatus->followUseCount - (request.unitUserId != 0);
    quest->StartQuest({.type = type, .stageId = stageId, .id = reply->userStageId, .eventId = request.eventId, .lentBefore = std::max(lent, 0)});
    quest->Save();
    RepeatData().questStartTime = ServerClock::NetworkTime();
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
    auto reply = co_await Send<BOSS_RUSH_BEGIN_RES>("bossrush/begin", request, Choice);
    if (reply)
    {
        Running()->StartQuest({.type = QuestType::Bossrush, .stageId = bossRushQuestId, .id = reply->userQuestId});
        Running()->Save();
    }
    co_return reply.result;
}

Task<Result> QuestApi::MainQuestHardModePurchases()
{
    auto reply = co_await Send<ChangedRecords>("shop/challenge/purchase", QUEST_HARDMODE_PURCHASE_REQ(), Choice);
    co_return reply.result;
}

Task<Result> QuestApi::BattleStart(int sortieGroup, int enemyGroup, int battleStageId)
{
    auto& runtime = *RuntimeData::Instance();
    auto const quest = Running();
    auto const group = runtime.sortieData.getGroup(sortieGroup);
    if (!group)
        co_return Refuse("this squad is not out");

    BATTLE_START_REQ request{.stageId = battleStageId, .organizeNumber1 = group->organizeNum};
    auto const lending = Borrowed();
    if (lending && std::ranges::any_of(group->Units, [&](auto const& unit) { return unit.record.userId == lending->userId; }))
    {
        request.unitCharacterId = lending->userCharacterId;
        request.unitZurId = lending->userZurId;
        request.unitWeaponId = lending->userWeapon ? lending->userWeapon->id : 0;
        request.unitUserId = lending->userId;
        request.unitOrganizeNumber = lending->groupNumber;
        request.unitNumber = lending->unitNumber;
    }
    for (auto const& unit : group->Units)
    {
        auto const power = unit.GetUnit().TeamPower();
        request.powerCharacter += power[0];
        request.powerSupport += power[1];
        request.powerZur += power[2];
        request.powerWeapon += power[3];
    }
    request.powerTotal = request.powerCharacter + request.powerSupport + request.powerZur + request.powerWeapon;

    auto reply = co_await Send<BATTLE_START_RES>("battle/begin", request, BringsChanges);
    if (!reply)
        co_return reply.result;
    bool const isFinal = RuntimeData::Instance()->simulationData.IsFinalBattle(enemyGroup);
    auto const& event = Master::OrDefault(Master::EventMaster::GetById(quest->Running().eventId));
    quest->StartBattle({.id = reply->userStageId, .stageId = battleStageId, .isFinal = isFinal, .squad = sortieGroup, .enemy = enemyGroup,
                        .drops = reply->drop, .skipSimulation = event.skipSimulation});
    quest->Save();
    RepeatData().battleStartTime = ServerClock::NetworkTime();
    RepeatData().AddBattleStage(battleStageId, group->organizeNum, isFinal);
    RuntimeData::Instance()->battleData.Set(quest->Running().stageId, sortieGroup, battleStageId, enemyGroup);
    co_return reply.result;
}

Task<Result> QuestApi::BattleEnd(BattleOutcome outcome)
{
    auto const quest = Running();
    auto const played = *quest;  // EndBattle forgets most of it
    auto const& running = played.Running();
    auto const& battle = played.Fight();
    bool const isWon = outcome.status == ResultStatus::Win, hasMap = HasMap(running);
    auto const stars = StarsOf(played, outcome);
    auto result = Before(played, outcome);
    auto const moneyBefore = RuntimeData::Instance()->userStatus->money;

    BATTLE_END_REQ request{.battleType = BattleTypeOf(running.type, running.stageId), .userQuestStageId = running.id,
                           .userStageId = battle.id, .action = isWon ? "W" : "L", .evaluation1 = stars[0], .evaluation2 = stars[1],
                           .evaluation3 = stars[2], .isFinal = battle.isFinal,
                           .tutorialStep = TutorialManager::Instance().RequestTutorialStep(TutorialStep::Simulation), .clearTime = outcome.clearTime};
    if (auto const rush = RuntimeData::Instance()->bossRushGroupData.GetBossRushQuestData(running.stageId); rush && running.type == QuestType::Bossrush)
    {
        request.score = rush->Score + rush->Bonus;
        request.lv = rush->Level;
    }
    auto reply = co_await Send<BATTLE_END_RES>("battle/finish", request, BringsChanges);
    if (!reply)
        co_return reply.result;

    if (isWon)
    {
        auto const& stage = Master::OrDefault(Master::BattleStageMaster::GetById(battle.stageId));
        auto const campaigns = data::rt::CampaignsOn(running.type, running.stageId);
        auto const gained = RuntimeData::Instance()->userStatus->money - moneyBefore;
        result.PlayerExperiencePoints = campaigns.Change(CampaignBoon::PlayerExp, stage.playerRewardExp);
        result.ExperiencePoints = campaigns.Change(CampaignBoon::CharacterExp, stage.rewardExp);
        // Nothing for one that was already won before an interruption.
        result.Money = int(std::min<int64_t>(campaigns.Change(CampaignBoon::Money, stage.rewardMoney), gained));
        AddWon(result, *reply.content);
    }
    bool const isOver = data::rt::StateAfterBattle(hasMap, isWon, battle.isFinal) != data::rt::QuestState::Begun;
    Tracking::EngagementManager::Instance().BattleFinish(isWon, running);
    quest->EndBattle(stars, isWon, isOver);
    quest->Save();
    if (hasMap)
        MarkOnMap(battle, isWon);
    RepeatData().battleEndTime = ServerClock::NetworkTime();
    TutorialManager::Instance().Update(request.tutorialStep);

    auto ended = reply.result;
    if (isOver)
        ended = co_await QuestEnd();
    auto const recycled = co_await RecycleWon(result.obtainItems);
    RuntimeData::Instance()->battleResultData = std::move(result);
    co_return recycled ? ended : recycled;
}

Task<Result> QuestApi::RecycleWon(std::vector<ItemContainer>& won)
{
    auto const settings = LocalDataModel::Get<LocalData::UserRecycleData>();
    RECYCLE_WEAPON_REQ request;
    for (auto& item : won)
    {
        auto const weapon = UserData::Instance()->userWeaponData.getById(item.userWeaponId);
        item.isRecycled = weapon && settings->CanRecycle(*weapon);
        if (item.isRecycled)
            request.recycleWeaponId.push_back(weapon->id);
    }
    if (request.recycleWeaponId.empty())
        co_return Result();
    auto reply = co_await Send<RECYCLE_RES>("recycle/weapon", request, BringsChanges);
    if (reply)
        RuntimeData::Instance()->WeaponRemove(request.recycleWeaponId);
    co_return reply.result;
}

/// A quest that the server refuses to end doesn't run there any more.
template <class Response>
Task<Reply<Response>> QuestApi::Finish(std::string path, auto request)
{
    auto reply = co_await Send<Response>(std::move(path), std::move(request), BringsChanges | TakesRefusals);
    Forget();
    co_return reply;
}

Task<Result> QuestApi::QuestEnd()
{
    auto const quest = Running()->Running();
    auto const battle = Running()->Fight();
    if (quest.type == QuestType::Bossrush)
    {
        BOSS_RUSH_FINISH_REQ const request{quest.id, battle.isWon};
        auto const ended = co_await Finish("bossrush/finish", request);
        co_return ended.result;
    }
    if (quest.type == QuestType::Hive)
    {
        HIVE_FINISH_REQ const request{quest.id, battle.isWon};
        auto const ended = co_await Finish("hive/finish", request);
        if (ended)
            co_await HiveInfo();
        co_return ended.result;
    }
    auto& runtime = *RuntimeData::Instance();
    if (quest.type == QuestType::Event)
        runtime.lastEventStageId = std::exchange(runtime.candidateEventStageId, 0);
    if (quest.type == QuestType::Main && battle.isWon)
        Tracking::AttributionManager::Instance().QuestFinish(quest.stageId);
    QUEST_END_REQ const request{quest.id, battle.stars[0], battle.stars[1], battle.stars[2]};
    auto const ended = co_await Finish(std::string(FinishPath(quest.type)), request);
    co_return ended.result;
}

Task<Reply<STORY_END_RES>> QuestApi::EventStoryQuestEnd()
{
    auto& runtime = *RuntimeData::Instance();
    runtime.lastEventStageId = std::exchange(runtime.candidateEventStageId, 0);
    return Finish<STORY_END_RES>("event/quest/stage/story/finish", QUEST_END_REQ{Running()->Running().id, true, true, true});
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
        if (quest->Running().type != QuestType::None)
            Forget();
        co_return told.result;
    }
    auto const& stage = Master::OrDefault(told->questType == QuestType::Event ? Master::EventQuestStageMaster::GetById(told->questStageId) : nullptr);
    quest->StartQuest({.type = told->questType, .stageId = told->questStageId, .id = told->userQuestStageId, .eventId = stage.eventId,
                       .lentBefore = told->followUseCount});
    auto const squadOf = [&](size_t place) { return place < told->organizeNumbers.size() ? told->organizeNumbers[place] : 0; };
    quest->SendOut(squadOf(0), squadOf(1));
    quest->Save();

    auto const event = RuntimeData::Instance()->eventGroupData.GetEventData(stage.eventId);
    bool const isEventOver = told->questType == QuestType::Event && !(event && event->isEventActive());
    bool const isOver = told->state == QuestState::Won || told->state == QuestState::Lost;
    if (isOver || isEventOver || told->questType == QuestType::Bossrush)
        co_return co_await QuestEnd();
    co_return told.result;
}

}
