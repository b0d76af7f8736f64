// Side stories, rankings, and what boss rushes and events tell beside their battles.
#include "api/ModeRecords.h"
#include "api/RankingRecords.h"
#include "master/event/BossRush.h"
#include "master/event/Event.h"
#include "master/quest/Vuveror.h"
#include "platform/Json.h"
#include "server/Belongings.h"
#include "server/BossrushPeriods.h"
#include "server/Missions.h"
#include "server/Neighbours.h"
#include "server/Offer.h"
#include "server/QuestCourse.h"
#include "server/Wallet.h"
#include "server/operations/Checks.h"
#include "server/operations/Families.h"

namespace server {

namespace {

EVENT_SHOP_INFO_RES EventShops(PlayerView const& player)
{
    return {OnOffer<Master::EventShopMaster>(&Master::EventShopRecord::eventId), player.data.userEventPointData.data, player.data.eventShopPurchases.data};
}

VUVEROR_CHAPTER_RES Chapters(PlayerView const& player)
{
    VUVEROR_CHAPTER_RES reply;
    reply.userVuverorChapter = player.data.vuverorChapters.data;
    return reply;
}

VUVEROR_CHAPTER_RES OpenChapter(Player& player, VUVEROR_CHAPTER_OPEN_REQ const& request)
{
    auto const& chapter = Known<Master::VuverorChapterMaster>(int(request.chapterId));
    auto const& title = Known<Master::VuverorTitleMaster>(chapter.titleId);
    auto& chapters = player.data.vuverorChapters;
    auto const parent = chapters.Get(chapter.parentChapterId);
    auto const now = ServerClock::NetworkDate();
    bool const mayOpen = title.ReleasedTime() <= now && chapter.ReleasedTime() <= now
                      && (chapter.parentChapterId == 0 || (parent && parent->playDate.Date() != DateTime()));
    if (!mayOpen || chapters.Get(chapter.id))
        throw Refusal(Code::Malformed, "this chapter can't be opened now");

    PayItem(player.data, title.useItemId, chapter.useKeyNum);
    auto opened = chapters.GetOrAdd(chapter.id);
    opened->id = NewRecordId(player.data);
    opened->userId = player.id;
    opened->openDate = ServerDate(now);
    VUVEROR_CHAPTER_RES reply;
    reply.userVuverorChapter = {opened};
    return reply;
}

VUVEROR_CHAPTER_RES UpdateChapter(Player& player, VUVEROR_CHAPTER_UPDATE_ALL_REQ const& request)
{
    auto const chapter = player.data.vuverorChapters.Get(request.chapterId);
    if (!chapter)
        throw Refusal(Code::Malformed, "the player has not opened this chapter");
    chapter->pausePosition = request.pausePosition;
    if (request.isPlay)
    {
        chapter->playDate = ServerDate(ServerClock::NetworkDate());
        Count(player.data, Deed::ReadStory);
    }
    VUVEROR_CHAPTER_RES reply;
    reply.userVuverorChapter = {chapter};
    return reply;
}

/// None for a player who is gone.
std::optional<PlayerInfo> InfoOf(Game& game, int64_t player)
try
{
    auto const data = game.players.Get(player);
    return PlayerInfo{data->userStatus.playerId, data->userStatus.playerName, data->userStatus.playerLevel};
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
NO_CONTENT ReportClear(PlayerView const& player, TIMEATTACK_REPORT_REQ const& request)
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
    auto setting = player.data.bossrushSettings.GetOrAdd(quest.id);
    setting->id = quest.id;
    setting->userId = player.id;
    setting->bossrushId = quest.bossrushId;
    setting->lv = request.lv;
    return {};
}

}

Operations ModeOperations()
{
    static constexpr Operation operations[] = {
        On<Bossrush>("bossrush/info"),
        On<SetBossrushLevel>("bossrush/quest/setting/update"),
        On<BossrushRanking>("bossrush/ranking"),
        On<EventShops>("event/shop/info"),
        On<LatestClears>("timeAttack/latestClear"),
        On<ClearTimes>("timeAttack/ranking"),
        On<ReportClear>("timeAttack/report"),
        On<Chapters>("vuveror/chapter/info"),
        On<OpenChapter>("vuveror/chapter/open"),
        On<UpdateChapter>("vuveror/chapter/update"),
    };
    return operations;
}

}
