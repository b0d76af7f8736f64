// Quests from their beginning to their end. The battles in between have a family of their own.
#include "api/QuestRecords.h"
#include "master/event/Hive.h"
#include "server/QuestCourse.h"
#include "server/Wallet.h"
#include "server/Winnings.h"
#include "server/operations/Families.h"

namespace server {

using data::rt::QuestState;

namespace {

template <QuestType type, bool isStory = false>
QUEST_START_RES BeginStage(Player& player, QUEST_START_REQ const& request)
{
    auto const stage = FindStage(type, request.stageId);
    if (stage.isStory != isStory)
        throw Refusal(Code::Malformed, isStory ? "this stage has battles" : "this stage has no battles");
    QUEST_START_RES reply;
    reply.userStageId = BeginQuest(player, stage, request).id;
    if (type == QuestType::Event)
        reply.userEventQuestStage = std::make_shared<UserEventQuestStage>(
            UserEventQuestStage{.id = reply.userStageId, .userId = player.id, .eventId = stage.eventId, .stageId = stage.id});
    return reply;
}

/// A device that comes back asks for it.
QUEST_RUNNING_RES WhatRuns(PlayerView const& player)
{
    auto const& quest = player.data.runningQuest;
    return {quest.id, quest.type, quest.stageId, quest.state, quest.squads, quest.lentBefore};
}

/// Ending a quest that is over does nothing, so that a device may ask again after a restart.
ChangedRecords EndQuest(Player& player, QUEST_END_REQ const& request)
{
    if (player.data.runningQuest.id == request.userQuestStageId)
        EndRunningQuest(player);
    return {};
}

/// A story is cleared by having been played.
STORY_END_RES EndStory(Player& player, QUEST_END_REQ const& request)
{
    auto& quest = QuestIn({QuestState::Begun}, player, request.userQuestStageId);
    auto const stage = FindStage(quest.type, quest.stageId);
    if (!stage.isStory)
        throw Refusal(Code::Malformed, "this stage has battles");
    Winnings winnings;
    WinStage(player.data, stage, {true, true, true}, {}, winnings);
    quest.state = QuestState::Won;
    EndRunningQuest(player);
    STORY_END_RES reply;
    winnings.MoveTo(reply);
    return reply;
}

ChangedRecords BuyChallenges(Player& player, QUEST_HARDMODE_PURCHASE_REQ const& request)
{
    auto const& constants = player.game.constants;
    auto& status = player.data.userQuestStatus;
    if (request.amount != 1 || status.paidChallengesToday >= constants.paidChallengesLimit * constants.paidChallengesUnit)
        throw Refusal(Code::SoldOut, "no more tries are sold today");
    Pay(player.data, BillingType::Dia, constants.paidChallengesPrice);
    status.paidChallengesToday += constants.paidChallengesUnit;
    player.data.userStatusData.paidChallengesToday = status.paidChallengesToday;
    return {};
}

HIVE_INFO_RES Towers(PlayerView const& player, HIVE_INFO_REQ const& request)
{
    auto const isWanted = [&](int hiveId) { return request.hiveId == 0 || request.hiveId == hiveId; };
    return {player.data.userHive.Where([&](UserHive const& tower) { return isWanted(tower.hiveId); }),
            player.data.hiveStages.Where([&](UserHiveStage const& floor) {
                return isWanted(Master::OrDefault(Master::HiveStageMaster::GetById(floor.stageId)).hiveId);
            })};
}

QUEST_START_RES BeginTower(Player& player, QUEST_START_REQ const& request)
{
    auto const stage = FindStage(QuestType::Hive, request.stageId);
    QUEST_START_RES reply;
    reply.userStageId = BeginQuest(player, stage, request).id;
    auto const tower = player.data.userHive.GetOrAdd(stage.parentId);
    ++tower->times;
    tower->lastUpdate = ServerDate(ServerClock::NetworkDate());
    return reply;
}

ChangedRecords EndTower(Player& player, HIVE_FINISH_REQ const& request)
{
    return EndQuest(player, {.userQuestStageId = request.userStageId});
}

BOSS_RUSH_BEGIN_RES BeginBossrush(Player& player, BOSS_RUSH_BEGIN_REQ const& request)
{
    auto const stage = FindStage(QuestType::Bossrush, request.bossrushQuestId);
    BOSS_RUSH_BEGIN_RES reply;
    reply.userQuestId = BeginQuest(player, stage, {.stageId = stage.id, .organizeNumber1 = request.organizeNumber1}).id;
    return reply;
}

BOSS_RUSH_FINISH_RES EndBossrush(Player& player, BOSS_RUSH_FINISH_REQ const& request)
{
    BOSS_RUSH_FINISH_RES reply;
    auto const& running = player.data.runningQuest;
    if (running.id != request.userQuestId || running.type != QuestType::Bossrush)
        return reply;
    int const quest = running.stageId;
    EndRunningQuest(player);
    reply.userBossrushQuest = player.data.bossrushQuests.Get(quest);
    if (reply.userBossrushQuest)
        reply.userBossrush = player.data.bossrushes.Get(reply.userBossrushQuest->bossrushId);
    return reply;
}

}

Operations SortieOperations()
{
    static constexpr Operation operations[] = {
        On<BeginBossrush>("bossrush/begin"),
        On<EndBossrush>("bossrush/finish"),
        On<BeginStage<QuestType::Event>>("event/quest/stage/begin"),
        On<EndQuest>("event/quest/stage/finish"),
        On<BeginStage<QuestType::Event, true>>("event/quest/stage/story/begin"),
        On<EndStory>("event/quest/stage/story/finish"),
        On<BeginTower>("hive/begin"),
        On<EndTower>("hive/finish"),
        On<Towers>("hive/info"),
        On<BeginStage<QuestType::Main>>("quest/main/begin"),
        On<EndQuest>("quest/main/finish"),
        On<BeginStage<QuestType::Material>>("quest/material/begin"),
        On<EndQuest>("quest/material/finish"),
        On<WhatRuns>("quest/running"),
        On<BeginStage<QuestType::Ticket>>("quest/ticket/begin"),
        On<EndQuest>("quest/ticket/finish"),
        On<BuyChallenges>("shop/challenge/purchase"),
    };
    return operations;
}

}
