#include "api/QuestApi.h"

#include "data/local/UserIngameData.h"
#include "data/local/UserRecycleData.h"
#include "data/local/UserSortieLendingData.h"
#include "data/quest/BackgroundRepeatData.h"
#include "data/quest/BattleData.h"
#include "data/quest/BossRushData.h"
#include "data/quest/Evaluation.h"
#include "data/quest/EventData.h"
#include "data/quest/HiveData.h"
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

/// The stars of a won quest. Those of a single battle are its goals.
std::array<bool, 3> StarsOf(UserIngameData const& quest, BattleOutcome const& outcome)
{
    std::array<bool, 3> stars{};
    bool const isOnMap = quest.lastQuestType == QuestType::Main || quest.lastQuestType == QuestType::Event;
    if (!isOnMap)
    {
        for (size_t i = 0; i < std::min(stars.size(), outcome.goals.size()); ++i)
            stars[i] = outcome.goals[i].second;
        return stars;
    }
    if (outcome.status != ResultStatus::Win || !quest.finalBattle)
        return stars;
    auto const map = quest.skipSimulation > 0 ? nullptr : RuntimeData::Instance()->simulationData.map;
    auto const* stage = quest.lastQuestType == QuestType::Event ? Master::EventQuestStageMaster::GetById(quest.questStageId)
                                                                : Master::QuestStageMaster::GetById(quest.questStageId);
    auto const goals = map ? map->achievements : Master::OrDefault(stage).Achievements();
    for (size_t i = 0; i < stars.size(); ++i)
        stars[i] = data::rt::CheckEvaluation(goals[i], map.get(), outcome.areAllEnemiesGone);
    return stars;
}

ItemContainer ContainerOf(WonItem const& won)
{
    bool const isPoint = won.itemType == ItemContainerType::EventPoint;
    // A stage's reward names the kind of points as it names items.
    ItemContainer item(won.itemType, isPoint && won.param2 ? won.param2 : won.itemId, won.amount);
    if (isPoint)
    {
        item.param1 = RuntimeData::Instance()->candidateEventId;
        item.param2 = item.itemId;
    }
    item.userWeaponId = won.userWeaponId;
    return item;
}

template <class Reply>
void AddWon(data::rt::BattleResultData& result, Reply const& reply)
{
    for (auto const* list : {&reply.drop, &reply.reward, &reply.eventPoints})
        for (auto const& won : *list)
            result.obtainItems.push_back(ContainerOf(won));
    for (auto const& points : reply.eventPoints)
        result.EventPoints.emplace_back(points.param2, points.amount);
    for (auto const& pilot : reply.rewardCharacter)
        result.obtainCharacters.push_back(pilot);
}

/// Only the main quest has any.
data::rt::Campaigns CampaignsDuring(UserIngameData const& quest)
{
    auto const* stage = quest.lastQuestType == QuestType::Main ? Master::QuestStageMaster::GetById(quest.questStageId) : nullptr;
    return data::rt::CampaignsOn(Master::OrDefault(stage));
}

/// What the results show as "before": taken when the battle is over and nothing is merged yet.
data::rt::BattleResultData Before(UserIngameData const& quest, BattleOutcome const& outcome)
{
    auto const& runtime = *RuntimeData::Instance();
    data::rt::BattleResultData result{
        .status = outcome.status, .battleStageId = quest.battleStageId, .sortieGroupId = quest.playerGroupNum, .enemyId = quest.enemyGroupInfoNumber,
        .simulationId = quest.simulationId, .IsFinalBattle = quest.finalBattle, .PlayerLevelBefore = runtime.userStatus.playerLevel(),
        .PlayerExpBefore = runtime.userStatus->playerExp, .BattleAchievementGoalResult = outcome.goals, .damageReport = outcome.damageReport};
    if (auto const group = runtime.sortieData.getGroup(quest.playerGroupNum))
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
void MarkOnMap(UserIngameData const& quest, bool isWon)
{
    bool const isOnMap = quest.lastQuestType == QuestType::Main || (quest.lastQuestType == QuestType::Event && quest.skipSimulation == 0);
    auto& runtime = *RuntimeData::Instance();
    if (!isOnMap)
        return;
    if (isWon && runtime.simulationData.map)
        runtime.simulationData.map->RemoveEnemy(quest.enemyGroupInfoNumber);
    auto const group = runtime.sortieData.getGroup(quest.playerGroupNum);
    if (!isWon && group)
        for (auto& unit : group->Units)
            unit.record.userUnitCurrentHp = 0;
}

/// The quest is over on this device.
void Forget()
{
    auto const quest = Running();
    if (quest->questType == QuestType::Main || quest->questType == QuestType::Event)
        RuntimeData::Instance()->simulationData.PartClear();
    quest->EndQuest();
    quest->SetFollowUseCount(RuntimeData::Instance()->userStatus->followUseCount, true);
    quest->Save();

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

    quest->StartQuest(type, stageId, reply->userStageId);
    if (type == QuestType::Event && quest->lastEventId == 0)
        quest->lastEventId = request.eventId;
    quest->SetFollowUseCount(RuntimeData::Instance()->userStatus->followUseCount, false);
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
        Running()->StartQuest(QuestType::Bossrush, bossRushQuestId, reply->userQuestId);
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
    if (quest->questType == QuestType::Event)
    {
        auto const& stage = Master::OrDefault(Master::EventQuestStageMaster::GetById(quest->questStageId));
        quest->skipSimulation = Master::OrDefault(Master::EventMaster::GetById(stage.eventId)).skipSimulation;
    }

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
    quest->StartBattle(reply->userStageId, battleStageId, isFinal, sortieGroup, enemyGroup, reply->drop);
    quest->Save();
    RepeatData().battleStartTime = ServerClock::NetworkTime();
    RepeatData().AddBattleStage(battleStageId, group->organizeNum, isFinal);
    RuntimeData::Instance()->battleData.Set(quest->questStageId, sortieGroup, battleStageId, enemyGroup);
    co_return reply.result;
}

Task<Result> QuestApi::BattleEnd(BattleOutcome outcome)
{
    auto const quest = Running();
    auto const played = *quest;  // EndBattle forgets most of it
    bool const isWon = outcome.status == ResultStatus::Win;
    auto const stars = StarsOf(played, outcome);
    auto result = Before(played, outcome);

    BATTLE_END_REQ request{.battleType = BattleTypeOf(played.questType, played.questStageId), .userQuestStageId = played.userQuestStageId,
                           .userStageId = played.userStageId, .action = isWon ? "W" : "L", .evaluation1 = stars[0], .evaluation2 = stars[1],
                           .evaluation3 = stars[2], .isFinal = played.finalBattle,
                           .tutorialStep = TutorialManager::Instance().RequestTutorialStep(TutorialStep::Simulation), .clearTime = outcome.clearTime};
    if (auto const rush = RuntimeData::Instance()->bossRushGroupData.GetBossRushQuestData(played.questStageId); rush && played.questType == QuestType::Bossrush)
    {
        request.score = rush->Score + rush->Bonus;
        request.lv = rush->Level;
    }
    auto reply = co_await Send<BATTLE_END_RES>("battle/finish", request, BringsChanges);
    if (!reply)
        co_return reply.result;

    if (isWon)
    {
        auto const& stage = Master::OrDefault(Master::BattleStageMaster::GetById(played.battleStageId));
        auto const campaigns = CampaignsDuring(played);
        result.PlayerExperiencePoints = campaigns.Change(CampaignBoon::PlayerExp, stage.playerRewardExp);
        result.ExperiencePoints = campaigns.Change(CampaignBoon::CharacterExp, stage.rewardExp);
        result.Money = campaigns.Change(CampaignBoon::Money, stage.rewardMoney);
        AddWon(result, *reply.content);
    }
    bool const isOnMap = played.lastQuestType == QuestType::Main || played.lastQuestType == QuestType::Event;
    bool const isOver = isOnMap ? isWon && played.finalBattle : true;
    Tracking::EngagementManager::Instance().BattleFinish(isWon, played);
    quest->SetAchievements(stars[0], stars[1], stars[2], isWon);
    quest->isHiveEndCall = isOver && played.lastQuestType == QuestType::Hive;
    quest->isQuestEndCall = isOver && !quest->isHiveEndCall && played.lastQuestType != QuestType::Bossrush;
    quest->EndBattle();
    quest->Save();
    MarkOnMap(played, isWon);
    RepeatData().battleEndTime = ServerClock::NetworkTime();
    TutorialManager::Instance().Update(std::max(TutorialManager::Instance().Step(), request.tutorialStep));

    auto ended = reply.result;
    if (quest->isHiveEndCall)
        ended = co_await EndHive();
    else if (played.lastQuestType == QuestType::Bossrush)
        ended = co_await BossRushFinish();
    else if (isOver)
        ended = co_await QuestEnd();
    if (ended.code == ResultCode::Abandoned)
        co_return ended;
    auto const recycled = co_await RecycleWon(result.obtainItems);
    RuntimeData::Instance()->battleResultData = std::move(result);
    co_return recycled ? ended : recycled;
}

/// The weapons that the player doesn't want to keep.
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

Task<Result> QuestApi::Finish(std::string path, auto request)
{
    auto reply = co_await Send<ChangedRecords>(std::move(path), std::move(request), BringsChanges);
    if (reply.result.code != ResultCode::Abandoned)
        Forget();
    co_return reply.result;
}

Task<Result> QuestApi::QuestEnd()
{
    auto const quest = Running();
    auto& runtime = *RuntimeData::Instance();
    if (quest->questType == QuestType::Event)
        runtime.lastEventStageId = std::exchange(runtime.candidateEventStageId, 0);
    if (quest->questType == QuestType::Main && quest->isCleared)
        Tracking::AttributionManager::Instance().QuestFinish(quest->questStageId);
    QUEST_END_REQ request{quest->userQuestStageId, quest->achievement1, quest->achievement2, quest->achievement3};
    return Finish(std::string(FinishPath(quest->questType)), request);
}

Task<Result> QuestApi::EventStoryQuestEnd()
{
    auto& runtime = *RuntimeData::Instance();
    runtime.lastEventStageId = std::exchange(runtime.candidateEventStageId, 0);
    return Finish("event/quest/stage/story/finish", QUEST_END_REQ{Running()->userQuestStageId, true, true, true});
}

Task<Result> QuestApi::EndHive()
{
    HIVE_FINISH_REQ request{Running()->userQuestStageId, Running()->isCleared};
    auto ended = co_await Finish("hive/finish", request);
    if (ended)
        co_await HiveInfo();
    co_return ended;
}

Task<Result> QuestApi::BossRushFinish()
{
    return Finish("bossrush/finish", BOSS_RUSH_FINISH_REQ{Running()->userQuestStageId, Running()->isCleared});
}

Task<Result> QuestApi::HiveInfo(int hiveId)
{
    HIVE_INFO_REQ request{hiveId};
    auto reply = co_await Send<HIVE_INFO_RES>("hive/info", request, BringsChanges);
    if (reply)
        RuntimeData::Instance()->hiveData.SetUserHiveStageData(reply->userHiveStage);
    co_return reply.result;
}

Task<Result> QuestApi::EndInterruptedQuest()
{
    auto const quest = Running();
    if (quest->lastQuestType == QuestType::Event && quest->IsQuestRunning())
    {
        auto const& stage = Master::OrDefault(Master::EventQuestStageMaster::GetById(quest->lastQuestStageId));
        auto const event = RuntimeData::Instance()->eventGroupData.GetEventData(stage.eventId);
        if (!event || !event->isEventActive())
        {
            Forget();
            co_return Result();
        }
    }
    if (quest->isHiveEndCall)
        co_return co_await EndHive();
    if (quest->isQuestEndCall)
        co_return co_await QuestEnd();
    if (quest->questType == QuestType::Bossrush)
        Forget();
    co_return Result();
}

Task<Result> QuestApi::QuestBgBegin()
{
    auto const quest = Running();
    bool const isMain = quest->lastQuestType != QuestType::Event;
    QUEST_BGBEGIN_REQ request{.questStageId = quest->lastQuestStageId, .questKind = int(isMain ? QuestKind::Main : QuestKind::Event),
                              .questClearTime = RepeatData().PlayedSeconds(isMain)};
    for (auto const& battle : RepeatData().battleStageList)
        request.battleList.push_back({battle.battleStageId, battle.organizeNumber, battle.isFinalBattle});
    auto reply = co_await Send<QUEST_BGBEGIN_RES>("quest/bgBegin", request, Choice);
    if (!reply)
        co_return reply.result;
    co_return co_await QuestBgInfo();
}

Task<Result> QuestApi::QuestBgFinish()
{
    auto& runtime = *RuntimeData::Instance();
    data::rt::BackgroundRepeatData outcome;
    auto& result = outcome.result;
    result.PlayerLevelBefore = runtime.userStatus.playerLevel();
    result.PlayerExpBefore = runtime.userStatus->playerExp;
    auto const moneyBefore = runtime.userStatus->money;
    for (auto const& pilot : runtime.characters)
        result.LevelExpBeforeList.push_back({pilot->Id(), pilot->Level(), pilot->Exp()});

    auto reply = co_await Send<QUEST_BGFINISH_RES>("quest/bgFinish", BringsChanges);
    if (!reply)
        co_return reply.result;
    result.status = ResultStatus::Win;
    result.Money = int(RuntimeData::Instance()->userStatus->money - moneyBefore);
    for (auto const& squad : reply->organizeResult)
    {
        AddWon(result, squad);
        outcome.userCharacterList.push_back(squad.userCharacterData);
    }
    auto const recycled = co_await RecycleWon(result.obtainItems);
    RepeatData() = std::move(outcome);
    co_return recycled ? reply.result : recycled;
}

}
