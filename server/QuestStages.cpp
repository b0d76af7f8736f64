#include "server/QuestStages.h"

#include "data/GameDay.h"
#include "data/quest/HiveData.h"
#include "data/quest/SideQuests.h"
#include "master/event/BossRush.h"
#include "master/map/SimulationMap.h"
#include "server/Belongings.h"
#include "server/operations/Checks.h"

namespace server {

namespace {

using data::rt::Difficulty;

std::vector<int> BossBattles(int simulationId)
{
    std::vector<int> ids;
    for (auto const* placed : Master::SimulationEnemyGroupInfoMaster::GetBySimulationId(simulationId))
        if (auto const* group = Master::SimulationEnemyGroupMaster::GetByEnemyId(placed->simulationEnemyId, placed->unitId))
            if (group->enemyType == SimulationEnemyType::Boss)
                ids.push_back(group->battleStageId);
    return ids;
}

/// Main quests and events.
QuestStage OfQuest(QuestType type, Master::StageRecord const& stage)
{
    QuestStage found{.type = type, .id = stage.id, .eventId = stage.eventId, .parentId = stage.chapterId, .stamina = stage.stamina};
    found.isHard = stage.difficulty == int(Difficulty::Hard);
    found.isOnMap = data::rt::HasMap(type, stage.id);
    found.isStory = stage.isStory != 0;
    found.battleStageIds = type == QuestType::Main ? data::rt::MainStageKind::BattleStageIds(stage) : data::rt::EventStageKind::BattleStageIds(stage);
    found.bossStageIds = BossBattles(stage.simulationId);
    found.rewards = stage.GetStageRewards();
    found.lotteryDraws = std::max(stage.stageRewardNum, 1);
    return found;
}

/// Of main, ticket and material quests.
template <class Player>
auto& StagesOf(Player& player, QuestType type)
{
    return type == QuestType::Main ? player.userQuestStage : type == QuestType::Ticket ? player.userTicketQuestStage : player.userMaterialQuestStage;
}

UserEventQuestStageProgress const* EventProgress(PlayerData const& player, QuestStage const& stage)
{
    auto const event = player.userEventQuests.Get(stage.eventId);
    if (!event)
        return nullptr;
    auto found = std::ranges::find(event->userQuestProgress, stage.id, &UserEventQuestStageProgress::stageId);
    return found == event->userQuestProgress.end() ? nullptr : &*found;
}

UserEventQuestStageProgress& MakeEventProgress(PlayerData& player, QuestStage const& stage)
{
    if (auto const* known = EventProgress(player, stage))
        return const_cast<UserEventQuestStageProgress&>(*known);
    auto const event = player.userEventQuests.GetOrAdd(stage.eventId);
    return event->userQuestProgress.emplace_back(UserEventQuestStageProgress{.stageId = stage.id});
}

/// A chapter is cleared with the last of its normal stages.
void ClearChapter(PlayerData& player, int chapterId)
{
    for (auto const* stage : Master::QuestStageMaster::Where(&Master::StageRecord::chapterId, chapterId))
    {
        auto const played = player.userQuestStage.Get(stage->id);
        if (stage->difficulty == int(Difficulty::Normal) && !(played && played->cleared))
            return;
    }
    auto const chapter = player.userQuestChapter.GetOrAdd(chapterId);
    if (chapter->id == 0)
        chapter->id = NewRecordId(player);
    chapter->userId = player.userStatusData.id;
    chapter->cleared = true;
}

void Refuse(bool isClosed)
{
    if (isClosed)
        throw Refusal(Code::Malformed, "this stage is not open");
}

void CheckTower(PlayerData const& player, QuestStage const& stage)
{
    auto const played = player.userHive.Get(stage.parentId);
    if (data::rt::HiveData::TriesLeft(stage.parentId, played ? played->times : 0) == 0 && !player.hiveStages.Get(stage.id))
        throw Refusal(Code::SoldOut, "this tower can't be played any more");

    Refuse(!data::rt::HiveData::IsOpenToday(stage.parentId));
    auto const opening = player.userQuestStage.Get(data::rt::HiveData::OpeningStage());
    Refuse(!opening || !opening->cleared);

    int const below = Master::HiveStageMaster::GetById(stage.id)->stageNumber - 1;
    for (auto const* floor : data::rt::HiveData::GetStageMasterList(stage.parentId))
        Refuse(floor->stageNumber == below && !player.hiveStages.Get(floor->id));
}

}

QuestStage FindStage(QuestType type, int stageId)
{
    switch (type)
    {
    case QuestType::Main: return OfQuest(type, Known<Master::QuestStageMaster>(stageId));
    case QuestType::Event: return OfQuest(type, Known<Master::EventQuestStageMaster>(stageId));
    case QuestType::Ticket:
    {
        auto const& stage = Known<Master::TicketQuestStageMaster>(stageId);
        return {.type = type, .id = stage.id, .parentId = stage.ticketQuestId, .stamina = stage.stamina, .ticketId = stage.ticketId,
                .ticketQuantity = stage.ticketQuantity, .battleStageIds = {stage.battleStageId}, .rewards = stage.GetStageRewards()};
    }
    case QuestType::Material:
    {
        auto const& stage = Known<Master::MaterialQuestStageMaster>(stageId);
        return {.type = type, .id = stage.id, .parentId = stage.materialQuestId, .stamina = stage.stamina,
                .battleStageIds = {stage.battleId}, .rewards = stage.GetStageRewards()};
    }
    case QuestType::Hive:
    {
        auto const& stage = Known<Master::HiveStageMaster>(stageId);
        return {.type = type, .id = stage.id, .parentId = stage.hiveId, .stamina = stage.stamina, .battleStageIds = {stage.battleId},
                .rewards = Master::HiveStageRewardMaster::GetByStageRewardId(stage.stageRewardId)};
    }
    case QuestType::Bossrush:
    {
        auto const& quest = Known<Master::BossrushQuestMaster>(stageId);
        return {.type = type, .id = quest.id, .parentId = quest.bossrushId, .battleStageIds = {quest.battleStageId}};
    }
    default: throw Refusal(Code::Malformed, "there are no such quests");
    }
}

void CheckOpen(PlayerData const& player, QuestStage const& stage)
{
    auto const now = ServerClock::NetworkDate();
    auto const isMet = [&](QuestStageCondition condition, int param) {
        return data::rt::IsOpenedBy(condition, param, player.userQuestStage, player.userQuestChapter);
    };
    switch (stage.type)
    {
    case QuestType::Main:
        return Refuse(!data::rt::MainStageKind::IsOpen(*Master::QuestStageMaster::GetById(stage.id), isMet));
    case QuestType::Event:
    {
        auto const& event = Known<Master::EventMaster>(stage.eventId);
        Refuse(now < event.StartDate() || now >= event.EndDate());
        return Refuse(!data::rt::EventStageKind::IsOpen(*Master::EventQuestStageMaster::GetById(stage.id), player.userEventQuests));
    }
    case QuestType::Material:
    {
        auto const today = data::rt::MaterialQuestData::QuestsOfDay(GameDay(now).Parts().weekday);
        Refuse(std::ranges::find(today, stage.parentId) == today.end());
        auto const played = player.userMaterialQuest.Get(stage.parentId);
        if (played && played->times >= Known<Master::MaterialQuestMaster>(stage.parentId).limit)
            throw Refusal(Code::SoldOut, "this quest can't be played any more today");
        return;
    }
    case QuestType::Hive: return CheckTower(player, stage);
    case QuestType::Bossrush:
    {
        auto const& rush = Known<Master::BossrushMaster>(stage.parentId);
        return Refuse(!rush.IsOpen(now) || !isMet(rush.conditionType, rush.conditionParam));
    }
    default: return;
    }
}

data::rt::Campaigns CampaignsOn(PlayerData const& player, QuestStage const& stage)
{
    int const chapter = stage.type == QuestType::Main ? stage.parentId : 0;
    return data::rt::Campaigns::ForBattle(Master::CampaignMaster::GetAllRecords(), chapter, int(stage.isHard ? Difficulty::Hard : Difficulty::Normal),
                                          player.userStatusData.playerLevel);
}

int FuelOn(PlayerData const& player, QuestStage const& stage, int usual)
{
    return CampaignsOn(player, stage).Change(data::rt::CampaignBoon::Stamina, usual);
}

StageProgress ProgressOf(PlayerData const& player, QuestStage const& stage)
{
    if (stage.type == QuestType::Hive)
        return {.isCleared = player.hiveStages.Get(stage.id) != nullptr};
    if (stage.type == QuestType::Event)
    {
        auto const* played = EventProgress(player, stage);
        return played ? StageProgress{played->isCleared, {played->evaluation1, played->evaluation2, played->evaluation3}} : StageProgress();
    }
    auto const played = StagesOf(player, stage.type).Get(stage.id);
    return played ? StageProgress{played->cleared, {played->evaluation1, played->evaluation2, played->evaluation3}} : StageProgress();
}

void MarkCleared(PlayerData& player, QuestStage const& stage, std::array<bool, 3> stars)
{
    ServerDate const now(ServerClock::NetworkDate());
    auto const mark = [&](auto& played, bool& isCleared) {
        isCleared = true;
        played.evaluation1 |= stars[0];
        played.evaluation2 |= stars[1];
        played.evaluation3 |= stars[2];
    };
    if (stage.type == QuestType::Hive)
    {
        auto const floor = player.hiveStages.GetOrAdd(stage.id);
        floor->cleared = true;
        floor->lastUpdate = now;
        return;
    }
    if (stage.type == QuestType::Event)
    {
        auto& played = MakeEventProgress(player, stage);
        if (!played.isCleared)
            played.dateCleared = now;
        return mark(played, played.isCleared);
    }
    auto const played = StagesOf(player, stage.type).GetOrAdd(stage.id);
    if (played->id == 0)
        played->id = NewRecordId(player);
    played->userId = player.userStatusData.id;
    played->lastUpdate = now;
    mark(*played, played->cleared);
    if (stage.type == QuestType::Main)
        ClearChapter(player, stage.parentId);
}

}
