#include "scenes/ranking/ClearTimes.h"

#include "api/Api.h"
#include "api/FriendApi.h"
#include "api/RankingApi.h"
#include "app/scene/argument/MyPageMainSceneArgument.h"
#include "app/scene/argument/OrganizeSceneArgument.h"
#include "app/window/DialogManager.h"
#include "data/runtime/FollowUser.h"
#include "data/user/UserData.h"
#include "scenes/VisitAbove.h"

namespace ziz {

CONTENT_COMPONENT(TrackRecordWindow)

namespace {

RankedResult ResultOf(Ranking const& entry, int rank)
{
    return {rank, entry.playerInfo, entry.organizeInfo, ClearTimeText(entry.clearTime), false, entry.reportId};
}

/// The server needn't say whose it is.
RankedResult OwnResultOf(Ranking const& entry)
{
    auto result = ResultOf(entry, 0);
    auto const& status = *UserData::Instance()->userStatus;
    result.player = {status.playerId, status.playerName, status.playerLevel};
    return result;
}

Task<std::optional<ClearTimes>> LoadRanking(int battleStageId)
{
    auto const reply = co_await Api<RankingApi>().TimeAttackRanking(battleStageId);
    if (!reply)
        co_return std::nullopt;
    ClearTimes list{.isRanking = true};
    for (auto const& entry : reply->rankingList)
        list.rows.push_back(ResultOf(entry, entry.rank));
    co_return list;
}

Task<std::optional<ClearTimes>> LoadLatest(int battleStageId)
{
    auto const reply = co_await Api<RankingApi>().TimeAttackLatestClear(battleStageId);
    if (!reply)
        co_return std::nullopt;
    auto latest = reply->latestClearList;
    std::ranges::stable_sort(latest, {}, &Ranking::no);
    ClearTimes list;
    for (auto const& entry : latest)
        list.rows.push_back(ResultOf(entry, 0));
    if (!reply->ownLatestClear.empty())
        list.own = OwnResultOf(reply->ownLatestClear.front());
    co_return list;
}

Task<> VisitPlayer(RankedResult whom)
{
    MyPageMainSceneArgument argument;
    if (!whom.IsOwn())
    {
        auto const reply = co_await Api<FriendApi>().FindPlayer(whom.player.playerId);
        auto const found = data::rt::FollowUsers(UserData::Instance()->userFollowFoundData);
        if (!reply || found.empty())
            co_return;
        argument.followUserData = found.front();
    }
    co_await VisitAbove(std::move(argument));
}

Task<> VisitSquad(RankedWish wish, int battleStageId)
{
    constexpr int fromRanking = 1, fromLatest = 2;
    OrganizeSceneArgument argument;
    argument.timeAttackOrganizeInfo = std::make_shared<RankedSquad>(wish.whom.squad);
    argument.recordTitle = wish.whom.value;
    if (!wish.whom.IsOwn())
        argument.timeAttackReportParam = std::make_shared<TIMEATTACK_REPORT_REQ>(
            TIMEATTACK_REPORT_REQ{wish.list.isRanking ? fromRanking : fromLatest, wish.whom.reportId, battleStageId, wish.whom.player.playerId});
    co_await VisitAbove(std::move(argument));
}

}

std::string ClearTimeText(int hundredths)
{
    return fmt::format("{:02}:{:02}.{:02}", hundredths / 6000, hundredths / 100 % 60, hundredths % 100);
}

void TrackRecordWindow::Prepare(int battleStageId, std::string stageName, ClearTimes list)
{
    stageId = battleStageId;
    title->SetText(std::move(stageName));
    RankingButton->OnClick(*this, &TrackRecordWindow::Switch);
    auto const listen = [this](RankedRow& row) {
        row.onPlayer.Subscribe(*this, [this](RankedResult const& whom) { Wish(whom, false); });
        row.onSquad.Subscribe(*this, [this](RankedResult const& whom) { Wish(whom, true); });
    };
    listen(*OwnLatestClear);
    ClearTrackListRoot->SetCells<RankedRow>("ranking/Row", listen);
    Show(std::move(list));
}

void TrackRecordWindow::Wish(RankedResult const& whom, bool wantsSquad)
{
    result.whom = whom;
    result.wantsSquad = wantsSquad;
    Press(WindowResult::Transition);
}

/// The list that is shown stays until the other one has come.
Task<> TrackRecordWindow::Switch()
{
    auto const load = result.list.isRanking ? &LoadLatest : &LoadRanking;
    auto other = co_await load(stageId);
    if (other)
        Show(std::move(*other));
}

void TrackRecordWindow::Show(ClearTimes list)
{
    caption->SetText(list.isRanking ? "速さのランキング" : "最近クリアした人");
    RankingButton->SetText(list.isRanking ? "クリアの記録" : "速さのランキング");
    ownPart->SetActive(!list.isRanking);
    OwnLatestClear->SetActive(list.own.has_value());
    NoDataGroup->SetActive(!list.own);
    if (list.own)
        OwnLatestClear->Show(*list.own).Forget();
    ClearTrackListRoot->SetRows(list.rows);
    ClearTrackListRoot->ScrollTo(0);
    result.list = std::move(list);
}

Task<> ShowClearTimes(int battleStageId, std::string stageName)
{
    auto list = co_await LoadLatest(battleStageId);
    while (list)
    {
        auto const answer = co_await DialogManager::Open<TrackRecordWindow>(battleStageId, stageName, *list);
        if (answer.code != WindowResult::Transition)
            co_return;
        list = answer.data.list;
        if (answer.data.wantsSquad)
            co_await VisitSquad(answer.data, battleStageId);
        else
            co_await VisitPlayer(answer.data.whom);
    }
}

}
