#include "server/QuestCourse.h"

#include "data/GameDay.h"
#include "data/quest/HiveData.h"
#include "master/event/BossRush.h"
#include "master/event/Event.h"
#include "master/event/Hive.h"
#include "server/Belongings.h"
#include "server/BossrushPeriods.h"
#include "server/QuestSquads.h"
#include "server/Rewards.h"
#include "server/Wallet.h"
#include "server/operations/Checks.h"
#include "utility/Numbers.h"

namespace server {

using data::rt::QuestState;

namespace {

/// How many tries a day are free; none: without end.
std::optional<int> FreeTries(Player const& player, QuestStage const& stage)
{
    if (!stage.isHard)
        return std::nullopt;
    if (stage.type == QuestType::Main)
        return player.game.constants.challengesLimit;
    int const limit = Master::OrDefault(Master::EventMaster::GetById(stage.eventId)).hardChallengesLimit;
    return limit > 0 ? std::optional(limit) : std::nullopt;
}

/// The tickets of the quest first, then those for all.
void PayTickets(Player& player, QuestStage const& stage, RunningQuest& quest)
{
    if (stage.ticketId == 0)
        return;
    auto const held = player.data.userItemData.Get(stage.ticketId);
    quest.ticketId = stage.ticketId;
    quest.ownTickets = std::clamp(held ? held->amount : 0, 0, stage.ticketQuantity);
    quest.commonTickets = stage.ticketQuantity - quest.ownTickets;
    PayItem(player.data, quest.ticketId, quest.ownTickets);
    PayItem(player.data, player.game.constants.questAlmighty, quest.commonTickets);
}

/// Who lost may try again the same day. What he has won by then he doesn't win twice.
void ReturnTry(Player& player, RunningQuest const& quest)
{
    auto const stage = Remember(quest);
    UseTries(player, stage, -1);
    bool const isOfToday = !IsNewGameDay(DateTime::FromUnix(std::chrono::seconds(quest.began)), ServerClock::NetworkDate());
    if (isOfToday && FreeTries(player, stage) && !quest.battles.empty())
        player.data.returnedTries.push_back({quest.type, quest.stageId, quest.battles});
    if (auto const played = quest.type == QuestType::Material ? player.data.userMaterialQuest.Get(quest.parentId) : nullptr)
        played->times = std::max(played->times - 1, 0);
}

/// The victories of the try that was given back.
std::vector<FoughtBattle> TakeReturned(PlayerData& player, QuestStage const& stage)
{
    auto& tries = player.returnedTries;
    auto const found = std::ranges::find_if(tries, [&](ReturnedTry const& each) { return each.type == stage.type && each.stageId == stage.id; });
    if (found == tries.end())
        return {};
    auto battles = std::move(found->battles);
    tries.erase(found);
    return battles;
}

void ReturnTickets(Player& player, RunningQuest const& quest)
{
    if (quest.ownTickets > 0)
        GiveItem(player.data, quest.ticketId, quest.ownTickets);
    if (quest.commonTickets > 0)
        GiveItem(player.data, player.game.constants.questAlmighty, quest.commonTickets);
}

/// It was taken from him before he could end it.
void ReturnAll(Player& player, RunningQuest const& quest)
{
    ReturnTry(player, quest);
    ReturnTickets(player, quest);
    GiveStamina(player.data, quest.stamina);
    auto& status = player.data.userStatusData;
    status.followUseCount = std::min(status.followUseCount, quest.lentBefore);
    if (auto const tower = quest.type == QuestType::Hive ? player.data.userHive.Get(quest.parentId) : nullptr)
        tower->times = std::max(tower->times - 1, 0);
}

/// The floor above is the one that he has reached, if there is any.
int FloorReachedBy(Master::HiveStageRecord const& won)
{
    auto const floors = data::rt::HiveData::GetStageMasterList(won.hiveId);
    auto const above = std::ranges::find(floors, won.stageNumber + 1, &Master::HiveStageRecord::stageNumber);
    return above == floors.end() ? won.id : (*above)->id;
}

void ClimbTower(PlayerData& player, RunningQuest const& quest)
{
    auto const& won = Known<Master::HiveStageMaster>(quest.stageId);
    auto const tower = player.userHive.GetOrAdd(won.hiveId);
    tower->arrivalStageId = std::max(tower->arrivalStageId, FloorReachedBy(won));
}

/// What the total has reached now and hadn't before.
void SendScoreRewards(PlayerData& player, int bossrushId, int before, int now)
{
    for (auto const* reward : Master::BossrushScoreRewardMaster::GetByBossRushId(bossrushId))
        if (before < reward->score && reward->score <= now)
            Send(player, GoodsOf(*reward), {fmt::format("連戦 スコア{}の報酬", GroupDigits(reward->score)), "みごとな戦いぶりでした。", MailSender::Quest});
}

/// The best score of each quest counts towards the total.
void CountScore(Player& player, RunningQuest const& quest)
{
    auto const stage = FindStage(quest.type, quest.stageId);
    auto& data = player.data;
    int const rush = stage.parentId, period = PeriodOf(Known<Master::BossrushMaster>(rush), ServerClock::NetworkDate()).id;
    BeginPeriod(data, rush, period);
    auto const best = data.bossrushQuests.GetOrAdd(stage.id);
    best->id = stage.id;
    best->userId = player.id;
    best->bossrushId = rush;
    best->periodId = period;
    ++best->playCount;
    best->untilEndCount += quest.state == QuestState::Won;
    best->score = std::max(best->score, quest.score);
    for (auto const& [level, score] : {std::pair(60, &best->lv60Score), std::pair(80, &best->lv80Score), std::pair(100, &best->lv100Score)})
        if (quest.level == level)
            *score = std::max(*score, quest.score);

    auto const total = data.bossrushes.GetOrAdd(rush);
    total->id = rush;
    total->userId = player.id;
    total->periodId = period;
    int const before = std::exchange(total->score, 0);
    for (auto const& each : data.bossrushQuests.Where(&UserBossrushQuest::bossrushId, rush))
        total->score += each->score;
    SendScoreRewards(data, rush, before, total->score);
    if (quest.score == 0 || !data.userStatusData.timeAttackFlag)
        return;
    player.game.rankings.Enter(Rankings::Contest::BossRush, RankedAs(rush, period, stage.id), player.id, quest.score, quest.shown);
    player.game.rankings.Enter(Rankings::Contest::BossRush, RankedAs(rush, period, 0), player.id, total->score, quest.shown);
}

void Settle(Player& player, RunningQuest const& quest)
{
    bool const isWon = quest.state == QuestState::Won;
    if (!isWon)
        ReturnTry(player, quest);
    if (quest.type == QuestType::Ticket && !isWon)
        ReturnTickets(player, quest);
    if (!data::rt::Exists(quest.type, quest.stageId))
        return;
    if (quest.type == QuestType::Hive && isWon)
        ClimbTower(player.data, quest);
    if (quest.type == QuestType::Bossrush)
        CountScore(player, quest);
}

}

RunningQuest& BeginQuest(Player& player, QuestStage const& stage, QUEST_START_REQ const& request)
{
    EndRunningQuest(player);
    auto& data = player.data;
    CheckOpen(data, stage);
    if (TriesLeft(player, stage) == 0)
        throw Refusal(Code::SoldOut, "no tries are left today");
    RunningQuest begun{.id = NewRecordId(data), .type = stage.type, .stageId = stage.id, .eventId = stage.eventId, .parentId = stage.parentId,
                       .isHard = stage.isHard, .began = ServerClock::NetworkTime(), .squads = {request.organizeNumber1, request.organizeNumber2},
                       .lentBefore = data.userStatusData.followUseCount, .stamina = FuelOn(data, stage, stage.stamina)};
    UseTries(player, stage, 1);
    PayStamina(data, begun.stamina);
    PayTickets(player, stage, begun);
    if (stage.type == QuestType::Material)
        ++data.userMaterialQuest.GetOrAdd(stage.parentId)->times;

    data.userQuestStatus.lastQuestType = stage.type;
    data.userQuestStatus.lastQuestStageId = stage.id;
    begun.battles = TakeReturned(data, stage);
    data.runningQuest = std::move(begun);
    Borrow(player, request.unitUserId, request.unitCharacterId, request.unitZurId);
    if (!stage.isStory)
        CheckSquads(data, stage);
    return data.runningQuest;
}

RunningQuest& QuestIn(std::initializer_list<QuestState> states, Player& player, int64_t id)
{
    auto& quest = player.data.runningQuest;
    if (id == 0 || quest.id != id || std::ranges::find(states, quest.state) == states.end())
        throw Refusal(Code::Malformed, "the player's quest is not so far, or over");
    return quest;
}

void EndRunningQuest(Player& player)
{
    auto& quest = player.data.runningQuest;
    if (quest.id == 0)
        return;
    bool const isOver = quest.state == QuestState::Won || quest.state == QuestState::Lost;
    if (!isOver && !data::rt::CanGoOn(quest.type, quest.stageId))
        ReturnAll(player, quest);
    else
        Settle(player, quest);
    quest = {.lastPlay = quest.lastPlay};
}

std::optional<int> TriesLeft(Player& player, QuestStage const& stage)
{
    auto const free = FreeTries(player, stage);
    if (!free)
        return std::nullopt;
    auto const left = [&](auto const& status) { return std::max(*free + status.paidChallengesToday - status.challengesToday, 0); };
    return stage.type == QuestType::Main ? left(player.data.userQuestStatus) : left(*player.data.userEventQuestStatuses.GetOrAdd(stage.eventId));
}

void UseTries(Player& player, QuestStage const& stage, int count)
{
    if (!FreeTries(player, stage))
        return;
    auto const use = [count](int& today) { today = std::max(today + count, 0); };
    if (stage.type == QuestType::Event)
        return use(player.data.userEventQuestStatuses.GetOrAdd(stage.eventId)->challengesToday);
    use(player.data.userQuestStatus.challengesToday);
    player.data.userStatusData.challengesToday = player.data.userQuestStatus.challengesToday;
}

}
