// Quests from their beginning to their end, with the battles in between.
#include "api/QuestRecords.h"
#include "data/quest/HiveData.h"
#include "master/battle/BattleStage.h"
#include "master/battle/Encounter.h"
#include "master/character/Stamina.h"
#include "master/event/BossRush.h"
#include "master/event/Event.h"
#include "master/event/Hive.h"
#include "server/Belongings.h"
#include "server/Squads.h"
#include "server/Wallet.h"
#include "server/Winnings.h"
#include "server/operations/Checks.h"
#include "server/operations/Families.h"

namespace server {

namespace {

/// Hard stages can be tried a few times a day. Further tries are bought.
void UseChallenge(Player& player, QuestStage const& stage)
{
    if (!stage.isHard)
        return;
    int limit = player.game.constants.challengesLimit;
    auto use = [&](auto& status) {
        if (status.challengesToday >= limit + status.paidChallengesToday)
            throw Refusal(Code::SoldOut, "no tries are left today");
        ++status.challengesToday;
    };
    if (stage.type == QuestType::Main)
    {
        use(player.data.userQuestStatus);
        player.data.userStatus.challengesToday = player.data.userQuestStatus.challengesToday;
        return;
    }
    limit = Master::OrDefault(Master::EventMaster::GetById(stage.eventId)).hardChallengesLimit;
    if (limit > 0)
        use(*player.data.userEventQuestStatus.GetOrAdd(stage.eventId));
}

/// The tickets of the quest first, then those for all. Tells how many were the quest's.
int PayTickets(Player& player, QuestStage const& stage)
{
    if (stage.ticketId == 0)
        return 0;
    auto const held = player.data.userItemData.Get(stage.ticketId);
    int const own = std::clamp(held ? held->amount : 0, 0, stage.ticketQuantity);
    PayItem(player.data, stage.ticketId, own);
    PayItem(player.data, player.game.constants.questAlmighty, stage.ticketQuantity - own);
    return own;
}

void ReturnTickets(Player& player, RunningQuest const& quest)
{
    auto const stage = FindStage(quest.type, quest.stageId);
    if (quest.ownTickets > 0)
        GiveItem(player.data, stage.ticketId, quest.ownTickets);
    if (int const others = stage.ticketQuantity - quest.ownTickets; stage.ticketId != 0 && others > 0)
        GiveItem(player.data, player.game.constants.questAlmighty, others);
}

RunningQuest& Begin(Player& player, QuestStage const& stage)
{
    auto& data = player.data;
    CheckOpen(data, stage);
    UseChallenge(player, stage);
    PayStamina(data, FuelToBegin(data, stage));
    int const ownTickets = PayTickets(player, stage);
    if (stage.type == QuestType::Material)
        ++data.userMaterialQuestData.GetOrAdd(stage.parentId)->times;

    data.userQuestStatus.lastQuestType = stage.type;
    data.userQuestStatus.lastQuestStageId = stage.id;
    data.runningQuest = {.id = NewRecordId(data), .type = stage.type, .stageId = stage.id, .began = ServerClock::NetworkTime(), .ownTickets = ownTickets};
    return data.runningQuest;
}

template <QuestType type>
QUEST_START_RES BeginQuest(Player& player, QUEST_START_REQ const& request)
{
    auto const stage = FindStage(type, request.stageId);
    if (stage.isStory)
        throw Refusal(Code::Malformed, "this stage has no battles");
    if (request.unitUserId != 0)
        ++player.data.userStatus.followUseCount;
    QUEST_START_RES reply;
    reply.userStageId = Begin(player, stage).id;
    if (type == QuestType::Event)
        reply.userEventQuestStage = std::make_shared<UserEventQuestStage>(
            UserEventQuestStage{.id = reply.userStageId, .userId = player.id, .eventId = stage.eventId, .stageId = stage.id});
    return reply;
}

QUEST_START_RES BeginStory(Player& player, QUEST_START_REQ const& request)
{
    auto const stage = FindStage(QuestType::Event, request.stageId);
    if (!stage.isStory)
        throw Refusal(Code::Malformed, "this stage has battles");
    QUEST_START_RES reply;
    reply.userStageId = Begin(player, stage).id;
    reply.userEventQuestStage = std::make_shared<UserEventQuestStage>(
        UserEventQuestStage{.id = reply.userStageId, .userId = player.id, .eventId = stage.eventId, .stageId = stage.id});
    return reply;
}

RunningQuest& Running(Player& player, int64_t id)
{
    if (id == 0 || player.data.runningQuest.id != id)
        throw Refusal(Code::Malformed, "the player is not on this quest");
    return player.data.runningQuest;
}

/// What was won is his already. Ending a quest that is over does nothing, so that a device may ask again after a restart.
ChangedRecords EndQuest(Player& player, QUEST_END_REQ const& request)
{
    auto& quest = player.data.runningQuest;
    if (quest.id != request.userQuestStageId)
        return {};
    if (quest.type == QuestType::Ticket && !quest.isWon)
        ReturnTickets(player, quest);
    quest = {.lastPlay = quest.lastPlay};
    return {};
}

/// A story is cleared by having been played.
ChangedRecords EndStory(Player& player, QUEST_END_REQ const& request)
{
    auto const& quest = Running(player, request.userQuestStageId);
    auto const stage = FindStage(quest.type, quest.stageId);
    if (!stage.isStory)
        throw Refusal(Code::Malformed, "this stage has battles");
    Winnings winnings;
    WinStage(player.data, stage, {true, true, true}, winnings);
    return EndQuest(player, request);
}

ChangedRecords BuyChallenges(Player& player, QUEST_HARDMODE_PURCHASE_REQ const& request)
{
    auto const& constants = player.game.constants;
    auto& status = player.data.userQuestStatus;
    if (request.amount != 1 || status.paidChallengesToday >= constants.paidChallengesLimit * constants.paidChallengesUnit)
        throw Refusal(Code::SoldOut, "no more tries are sold today");
    Pay(player.data, BillingType::Dia, constants.paidChallengesPrice);
    status.paidChallengesToday += constants.paidChallengesUnit;
    player.data.userStatus.paidChallengesToday = status.paidChallengesToday;
    return {};
}

/// What a borrowed unit costs grows with their use; it is less among friends.
int WithBorrowedUnit(Player& player, BATTLE_START_REQ const& request, int stamina)
{
    auto& game = player.game;
    auto const lender = game.players.Get(request.unitUserId);
    float const rate = Master::StaminaConsumptionRateMaster::GetRate(player.data.userStatus.followUseCount - 1);
    stamina += int(std::ceil(rate * float(StaminaOfUnit(*lender, request.unitCharacterId, request.unitZurId))));
    bool const areFriends = game.follows.Find(player.id, request.unitUserId) && game.follows.Find(request.unitUserId, player.id);
    return std::max(stamina - (areFriends ? UserFollowData::MutualStaminaReduceAmount : 0), 0);
}

BATTLE_START_RES BeginBattle(Player& player, BATTLE_START_REQ const& request)
{
    auto& quest = Running(player, player.data.runningQuest.id);
    auto const stage = FindStage(quest.type, quest.stageId);
    if (std::ranges::find(stage.battleStageIds, request.stageId) == stage.battleStageIds.end())
        throw Refusal(Code::Malformed, "this battle is not part of the quest");

    bool const isBorrowing = request.unitUserId != 0;
    bool const isInSquad = isBorrowing && request.unitOrganizeNumber == request.organizeNumber1;
    auto const units = UnitsOfSquad(player.data, request.organizeNumber1, isInSquad ? request.unitNumber : 0);
    if (units.empty())
        throw Refusal(Code::Malformed, "this squad is empty");
    if (quest.type == QuestType::Main || quest.type == QuestType::Event)
    {
        int const stamina = StaminaOf(player.data, units);
        PayStamina(player.data, isBorrowing ? WithBorrowedUnit(player, request, stamina) : stamina);
    }
    quest.pilots = PilotsOf(units);
    quest.battleId = NewRecordId(player.data);
    quest.battleStageId = request.stageId;
    quest.squad = request.organizeNumber1;
    quest.drops = DrawDrops(request.stageId, CampaignsOn(player.data, stage));
    BATTLE_START_RES reply;
    reply.userStageId = quest.battleId;
    reply.drop = quest.drops;
    return reply;
}

/// On a map the last battle is that against a boss, or the one that leaves nobody.
bool MayBeLast(QuestStage const& stage, RunningQuest const& quest)
{
    bool const isBoss = std::ranges::find(stage.bossStageIds, quest.battleStageId) != stage.bossStageIds.end();
    return !stage.isOnMap || isBoss || quest.battles.size() >= stage.battleStageIds.size();
}

/// No battle of a boss rush yields more: every enemy that may come, at the best level, and as much again for hit points left.
int HighestScore(QuestStage const& stage)
{
    if (stage.type != QuestType::Bossrush)
        return 0;
    auto const& rush = Master::OrDefault(Master::BossrushMaster::GetById(stage.parentId));
    auto const& battle = Master::OrDefault(Master::BattleStageMaster::GetById(stage.battleStageIds.front()));
    int64_t points = 0;
    for (auto const* spawner : Master::BattleSpawnerMaster::GetByEncountTableId(battle.encountTableId))
    {
        int const waves = spawner->intervalMin > 0 ? spawner->durationMax / spawner->intervalMin + 1 : 1;
        auto const* score = Master::BossrushEnemyScoreMaster::GetByEnemyId(Master::OrDefault(Master::BattleEnemyMaster::GetById(spawner->enemyId)).enemyId);
        points += int64_t(waves) * std::max(spawner->countMax, 1) * (score ? score->scorePoint : rush.subScorePoint);
    }
    return int(std::min<int64_t>(points * std::max({rush.lv60, rush.lv80, rush.lv100, 100}) / 100 * 2, std::numeric_limits<int>::max()));
}

BATTLE_END_RES EndBattle(Player& player, BATTLE_END_REQ const& request)
{
    auto& quest = Running(player, request.userQuestStageId);
    if (quest.battleId == 0 || quest.battleId != request.userStageId)
        throw Refusal(Code::Malformed, "this battle is not being fought");
    auto const stage = FindStage(quest.type, quest.stageId);
    player.data.tutorialStep = std::max(player.data.tutorialStep, request.tutorialStep);
    quest.battleId = 0;

    BATTLE_END_RES reply;
    if (request.action != "W")
        return reply;
    Winnings winnings;
    quest.battles.push_back({quest.battleStageId, quest.squad, request.isFinal});
    WinBattle(player.data, stage, quest.battleStageId, quest.drops, quest.pilots, winnings);
    if (!stage.isOnMap && stage.type != QuestType::Bossrush && request.clearTime > 0)
        player.game.rankings.Enter(Rankings::Contest::ClearTime, quest.battleStageId, player.id, request.clearTime, ShowSquad(player.data, quest.squad));
    if (request.isFinal || !stage.isOnMap)
    {
        if (!MayBeLast(stage, quest))
            throw Refusal(Code::Malformed, "enemies are left on the map");
        if (stage.type != QuestType::Bossrush)
            WinStage(player.data, stage, {request.evaluation1, request.evaluation2, request.evaluation3}, winnings);
        quest.isWon = true;
        quest.score = std::clamp(request.score, 0, HighestScore(stage));
        quest.level = request.lv;
        quest.lastPlay = {.type = quest.type, .stageId = quest.stageId, .seconds = int(ServerClock::NetworkTime() - quest.began),
                          .battles = quest.battles};
    }
    winnings.MoveTo(reply);
    return reply;
}

HIVE_INFO_RES Towers(PlayerView const& player, HIVE_INFO_REQ const& request)
{
    auto const isWanted = [&](int hiveId) { return request.hiveId == 0 || request.hiveId == hiveId; };
    return {player.data.userHiveData.Where([&](UserHive const& tower) { return isWanted(tower.hiveId); }),
            player.data.hiveStages.Where([&](UserHiveStage const& floor) {
                return isWanted(Master::OrDefault(Master::HiveStageMaster::GetById(floor.stageId)).hiveId);
            })};
}

QUEST_START_RES BeginTower(Player& player, QUEST_START_REQ const& request)
{
    auto const stage = FindStage(QuestType::Hive, request.stageId);
    QUEST_START_RES reply;
    reply.userStageId = Begin(player, stage).id;
    auto const tower = player.data.userHiveData.GetOrAdd(stage.parentId);
    ++tower->times;
    tower->lastUpdate = ServerDate(ServerClock::NetworkDate());
    return reply;
}

/// The floor above is the one that he has reached, if there is any.
int FloorReachedBy(Master::HiveStageRecord const& won)
{
    auto const floors = data::rt::HiveData::GetStageMasterList(won.hiveId);
    auto const above = std::ranges::find(floors, won.stageNumber + 1, &Master::HiveStageRecord::stageNumber);
    return above == floors.end() ? won.id : (*above)->id;
}

ChangedRecords EndTower(Player& player, HIVE_FINISH_REQ const& request)
{
    auto const& quest = player.data.runningQuest;
    if (quest.id == request.userStageId && quest.isWon)
    {
        auto const& won = Known<Master::HiveStageMaster>(quest.stageId);
        auto const tower = player.data.userHiveData.GetOrAdd(won.hiveId);
        tower->arrivalStageId = std::max(tower->arrivalStageId, FloorReachedBy(won));
    }
    return EndQuest(player, {.userQuestStageId = request.userStageId});
}

BOSS_RUSH_BEGIN_RES BeginBossrush(Player& player, BOSS_RUSH_BEGIN_REQ const& request)
{
    BOSS_RUSH_BEGIN_RES reply;
    reply.userQuestId = Begin(player, FindStage(QuestType::Bossrush, request.bossrushQuestId)).id;
    return reply;
}

/// The best score of each quest counts towards the total.
BOSS_RUSH_FINISH_RES EndBossrush(Player& player, BOSS_RUSH_FINISH_REQ const& request)
{
    auto const quest = Running(player, request.userQuestId);
    auto const stage = FindStage(quest.type, quest.stageId);
    auto& data = player.data;
    auto const best = data.bossrushQuests.GetOrAdd(stage.id);
    best->id = stage.id;
    best->userId = player.id;
    best->bossrushId = stage.parentId;
    ++best->playCount;
    best->untilEndCount += quest.isWon;
    best->score = std::max(best->score, quest.score);
    for (auto const& [level, score] : {std::pair(60, &best->lv60Score), std::pair(80, &best->lv80Score), std::pair(100, &best->lv100Score)})
        if (quest.level == level)
            *score = std::max(*score, quest.score);

    auto const total = data.bossrushes.GetOrAdd(stage.parentId);
    total->id = stage.parentId;
    total->userId = player.id;
    total->score = 0;
    for (auto const& each : data.bossrushQuests.Where(&UserBossrushQuest::bossrushId, stage.parentId))
        total->score += each->score;
    if (quest.score > 0)
        player.game.rankings.Enter(Rankings::Contest::BossRush, stage.id, player.id, quest.score, ShowSquad(data, quest.squad));

    EndQuest(player, {.userQuestStageId = quest.id});
    BOSS_RUSH_FINISH_RES reply;
    reply.userBossrush = total;
    reply.userBossrushQuest = best;
    return reply;
}

}

Operations SortieOperations()
{
    static constexpr Operation operations[] = {
        On<BeginBattle>("battle/begin"),
        On<EndBattle>("battle/finish"),
        On<BeginBossrush>("bossrush/begin"),
        On<EndBossrush>("bossrush/finish"),
        On<BeginQuest<QuestType::Event>>("event/quest/stage/begin"),
        On<EndQuest>("event/quest/stage/finish"),
        On<BeginStory>("event/quest/stage/story/begin"),
        On<EndStory>("event/quest/stage/story/finish"),
        On<BeginTower>("hive/begin"),
        On<EndTower>("hive/finish"),
        On<Towers>("hive/info"),
        On<BeginQuest<QuestType::Main>>("quest/main/begin"),
        On<EndQuest>("quest/main/finish"),
        On<BeginQuest<QuestType::Material>>("quest/material/begin"),
        On<EndQuest>("quest/material/finish"),
        On<BeginQuest<QuestType::Ticket>>("quest/ticket/begin"),
        On<EndQuest>("quest/ticket/finish"),
        On<BuyChallenges>("shop/challenge/purchase"),
    };
    return operations;
}

}
