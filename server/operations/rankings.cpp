// Boss rushes and clear times: what a player has reached, and the best of all.
#include "api/RankingRecords.h"
#include "master/event/BossRushLevels.h"
#include "platform/Json.h"
#include "server/BossrushPeriods.h"
#include "server/Neighbours.h"
#include "server/operations/Checks.h"
#include "server/operations/Families.h"

namespace server {

namespace {

/// None for a player who is gone.
std::optional<PlayerInfo> InfoOf(Game& game, int64_t player)
try
{
    auto const data = game.players.Get(player);
    return PlayerInfo{data->userStatusData.playerId, data->userStatusData.playerName, data->userStatusData.playerLevel};
}
catch (Refusal const&)
{
    return std::nullopt;
}

std::vector<Ranking> Tell(Game& game, std::vector<Rankings::Result> const& results)
{
    std::vector<Ranking> told;
    for (auto const& result : results)
        if (auto info = InfoOf(game, result.player))
        {
            int const place = int(told.size()) + 1;
            told.push_back({place, place, std::move(*info), FromJson<RankedSquad>(result.squad), int(result.value), result.reportId});
        }
    return told;
}

TIMEATTACK_RANKING_RES ClearTimes(PlayerView const& player, TIMEATTACK_RANKING_REQ const& request)
{
    return {Tell(player.game, player.game.rankings.Best(Rankings::Contest::ClearTime, request.stageId))};
}

TIMEATTACK_LATESTCLEAR_RES LatestClears(PlayerView const& player, TIMEATTACK_RANKING_REQ const& request)
{
    auto& rankings = player.game.rankings;
    return {Tell(player.game, rankings.LatestOf(Rankings::Contest::ClearTime, request.stageId, player.id)),
            Tell(player.game, rankings.Latest(Rankings::Contest::ClearTime, request.stageId))};
}

/// For whoever looks after the rankings.
NO_CONTENT ReportClear(Player& player, TIMEATTACK_REPORT_REQ const& request)
{
    Log("Player {} reports the result {:?} of stage {}.", player.id, request.reportId, request.stageId);
    return {};
}

std::vector<BossrushRankingSet> BossrushRankings(Game& game, int bossrushId, int periodId)
{
    std::vector<BossrushRankingSet> sets;
    auto const add = [&](int questId) {
        sets.push_back({questId, {}});
        for (auto const& place : Tell(game, game.rankings.Best(Rankings::Contest::BossRush, RankedAs(bossrushId, periodId, questId))))
            sets.back().rankingList.push_back({place.rank, place.playerInfo, place.organizeInfo, place.clearTime});
    };
    add(0);
    for (auto const* quest : Master::BossrushQuestMaster::GetByBossRushId(bossrushId))
        add(quest->id);
    return sets;
}

BOSS_RUSH_INFO_RES Bossrush(PlayerView const& player, BOSS_RUSH_INFO_REQ const& request)
{
    auto const& rush = Known<Master::BossrushMaster>(request.bossrushId);
    auto const& data = player.data;
    auto const period = PeriodOf(rush, ServerClock::NetworkDate());
    Compete(player.game, rush, period.id);
    auto const total = data.bossrushes.Get(rush.id);
    BossrushInfo info{.bossrushId = rush.id, .periodId = period.id, .startDateTime = ServerDate(period.start), .endDateTime = ServerDate(period.end),
                      .userBossrush = total && total->periodId == period.id ? total : nullptr,
                      .rankingSetList = BossrushRankings(player.game, rush.id, period.id)};
    info.userBossrushQuests = data.bossrushQuests.Where([&](auto const& quest) { return quest.bossrushId == rush.id && quest.periodId == period.id; });
    info.userBossrushQuestSettings = data.bossrushSettings.Where(&UserBossrushQuestSetting::bossrushId, rush.id);
    return {{std::move(info)}};
}

BOSS_RUSH_RANKING_RES BossrushRanking(PlayerView const& player, BOSS_RUSH_RANKING_REQ const& request)
{
    return {BossrushRankings(player.game, request.bossrushId, request.periodId)};
}

NO_CONTENT SetBossrushLevel(Player& player, BOSS_RUSH_QUEST_SETTING_UPDATE_REQ const& request)
{
    auto const& quest = Known<Master::BossrushQuestMaster>(request.bossrushQuestId);
    if (Master::ScorePercent(Known<Master::BossrushMaster>(quest.bossrushId), request.lv) == 0)
        throw Refusal(Code::Malformed, "boss rushes have no such level");
    auto setting = player.data.bossrushSettings.GetOrAdd(quest.id);
    setting->id = quest.id;
    setting->userId = player.id;
    setting->bossrushId = quest.bossrushId;
    setting->lv = request.lv;
    return {};
}

}

Operations RankingOperations()
{
    static constexpr Operation operations[] = {
        On<Bossrush>("bossrush/info"),
        On<SetBossrushLevel>("bossrush/quest/setting/update"),
        On<BossrushRanking>("bossrush/ranking"),
        On<LatestClears>("timeAttack/latestClear"),
        On<ClearTimes>("timeAttack/ranking"),
        On<ReportClear>("timeAttack/report"),
    };
    return operations;
}

}
