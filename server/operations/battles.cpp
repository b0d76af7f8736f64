// The battles of a quest.
#include "api/QuestRecords.h"
#include "data/quest/SquadRules.h"
#include "master/battle/BattleStage.h"
#include "master/battle/Encounter.h"
#include "master/event/BossRush.h"
#include "server/Belongings.h"
#include "server/QuestCourse.h"
#include "server/QuestSquads.h"
#include "server/Wallet.h"
#include "server/Winnings.h"
#include "server/operations/Checks.h"
#include "server/operations/Families.h"

namespace server {

using data::rt::QuestState;

namespace {

/// Where the unit that another player lends stands in this squad; 0 if it doesn't.
int LentPlace(Player& player, BATTLE_START_REQ const& request)
{
    if (request.unitUserId == 0 || request.unitOrganizeNumber != request.organizeNumber1)
        return 0;
    if (request.unitNumber < 1 || request.unitNumber > data::rt::Group::Size)
        throw Refusal(Code::Malformed, "a squad has no such place");
    Borrow(player, request.unitUserId, request.unitCharacterId, request.unitZurId);
    return request.unitNumber;
}

/// A map that was interrupted or lost begins anew, but each of its victories counts once.
FoughtBattle* WonBefore(RunningQuest& quest, QuestStage const& stage, int battleStageId)
{
    auto const has = [&](FoughtBattle const& battle) { return battle.stageId == battleStageId; };
    auto const fought = std::ranges::count_if(quest.battles, has);
    bool const isAgain = fought > 0 && fought >= std::ranges::count(stage.battleStageIds, battleStageId);
    return isAgain ? &*std::ranges::find_if(quest.battles, has) : nullptr;
}

/// It costs what its units need, and draws what a victory brings; one that the same try has won already does neither.
void OpenBattle(Player& player, QuestStage const& stage, int battleStageId, data::rt::Squad const& squad)
{
    auto& quest = player.data.runningQuest;
    bool const isWon = WonBefore(quest, stage, battleStageId);
    if (!isWon && data::rt::FuelsUnits(stage.type))
    {
        int const stamina = FuelOn(player.data, stage, data::rt::FuelOf(squad, quest.lent.isFriends));
        BorrowStamina(player.data, stamina);
        quest.stamina += stamina;
    }
    quest.battleId = NewRecordId(player.data);
    quest.battleStageId = battleStageId;
    quest.drops = isWon ? std::vector<int>() : DrawDrops(battleStageId, CampaignsOn(player.data, stage));
}

/// The battle that is being fought can be begun again after an interruption: it is the same one, and paid.
BATTLE_START_RES BeginBattle(Player& player, BATTLE_START_REQ const& request)
{
    auto& quest = QuestIn({QuestState::Begun, QuestState::Fighting}, player, player.data.runningQuest.id);
    auto const stage = FindStage(quest.type, quest.stageId);
    if (std::ranges::find(stage.battleStageIds, request.stageId) == stage.battleStageIds.end())
        throw Refusal(Code::Malformed, "this battle is not part of the quest");

    int const lentPlace = LentPlace(player, request);
    auto const units = UnitsOfSquad(player.data, request.organizeNumber1, lentPlace);
    auto squad = SquadOf(player.data, request.organizeNumber1);
    if (lentPlace != 0)
        squad[size_t(lentPlace - 1)] = Borrowed(quest);
    if (units.empty() || (!stage.isOnMap && !MayGo(player.data, stage, {&squad, 1})))
        throw Refusal(Code::Malformed, "this squad can't fight here");
    bool const isSame = quest.state == QuestState::Fighting && quest.battleStageId == request.stageId && quest.squad == request.organizeNumber1 &&
                        quest.lentPlace == lentPlace;
    if (!isSame)
        OpenBattle(player, stage, request.stageId, squad);
    quest.state = QuestState::Fighting;
    quest.squad = request.organizeNumber1;
    quest.lentPlace = lentPlace;
    quest.shown = ShowSquad(player.data, squad);
    quest.pilots = PilotsOf(units);
    quest.supporters = SupportersOf(units);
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

/// Whether the server's clock agrees. The game runs at twice the speed at most, and no battle is won in its first seconds.
bool IsPossible(int64_t clearTime, RunningQuest const& quest)
{
    constexpr int64_t shortest = 300, fastest = 2 * 100;  // in hundredths of a second, and those of a second
    return clearTime >= shortest && clearTime <= (ServerClock::NetworkTime() - quest.began + 1) * fastest;
}

/// What the victory brings, unless it is one that the player had already.
void CountVictory(Player& player, QuestStage const& stage, BATTLE_END_REQ const& request, Winnings& winnings)
{
    auto& quest = player.data.runningQuest;
    if (auto* before = WonBefore(quest, stage, quest.battleStageId))
    {
        *before = {quest.battleStageId, quest.squad, request.isFinal};
        return;
    }
    quest.battles.push_back({quest.battleStageId, quest.squad, request.isFinal});
    WinBattle(player.data, stage, quest.battleStageId, quest.drops, {quest.pilots, quest.supporters}, winnings);
    bool const isRanked = player.data.userStatusData.timeAttackFlag && !stage.isOnMap && stage.type != QuestType::Bossrush;
    if (isRanked && IsPossible(request.clearTime, quest))
        player.game.rankings.Enter(Rankings::Contest::ClearTime, quest.battleStageId, player.id, request.clearTime, quest.shown);
}

void CountQuest(Player& player, QuestStage const& stage, BATTLE_END_REQ const& request, Winnings& winnings)
{
    auto& quest = player.data.runningQuest;
    if (!MayBeLast(stage, quest))
        throw Refusal(Code::Malformed, "enemies are left on the map");
    if (stage.type != QuestType::Bossrush)
        WinStage(player.data, stage, {request.evaluation1, request.evaluation2, request.evaluation3}, quest.pilots, winnings);
    quest.lastPlay = {.type = quest.type, .stageId = quest.stageId, .seconds = int(ServerClock::NetworkTime() - quest.began), .battles = quest.battles,
                      .eventId = quest.eventId, .isHard = quest.isHard, .wasHelped = quest.lent.lender != 0};
}

BATTLE_END_RES EndBattle(Player& player, BATTLE_END_REQ const& request)
{
    auto& quest = QuestIn({QuestState::Fighting}, player, request.userQuestStageId);
    if (quest.battleId != request.userStageId)
        throw Refusal(Code::Malformed, "this battle is not being fought");
    auto const stage = FindStage(quest.type, quest.stageId);
    CheckTutorialStep(request.tutorialStep);
    player.data.tutorialStep = std::max(player.data.tutorialStep, request.tutorialStep);

    bool const isWon = request.action == "W";
    quest.state = data::rt::StateAfterBattle(stage.isOnMap, isWon, request.isFinal);
    quest.score = std::clamp(request.score, 0, HighestScore(stage));  // who loses has beaten some, too
    quest.level = request.lv;
    Winnings winnings;
    if (isWon)
        CountVictory(player, stage, request, winnings);
    if (quest.state == QuestState::Won)
        CountQuest(player, stage, request, winnings);
    BATTLE_END_RES reply;
    winnings.MoveTo(reply);
    return reply;
}

}

Operations BattleOperations()
{
    static constexpr Operation operations[] = {
        On<BeginBattle>("battle/begin"),
        On<EndBattle>("battle/finish"),
    };
    return operations;
}

}
