#include "scenes/ranking/ClearTimes.h"

#include "api/Api.h"
#include "api/FriendApi.h"
#include "api/RankingApi.h"
#include "app/scene/argument/MyPageMainSceneArgument.h"
#include "app/scene/argument/OrganizeSceneArgument.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/runtime/FollowUser.h"
#include "data/user/UserData.h"
#include "scenes/VisitAbove.h"

namespace ziz {

CONTENT_COMPONENT(TrackRecordWindow)

namespace {

RankedResult ResultOf(Ranking const& entry, int rank)
{
    return {rank, entry.playerInfo, entry.organizeInfo, ClearTimeText(entry.clearTime), entry.reportId};
}

Task<> VisitPlayer(RankedResult whom)
{
    MyPageMainSceneArgument argument;
    if (!whom.IsOwn())
    {
        auto const reply = co_await Api<FriendApi>().FindPlayer(whom.player.playerId);
        auto const found = data::rt::FollowUsers(UserData::Instance()->userFollowFoundData);
        if (!reply || found.empty())
            co_return co_await WindowUtility::Tell("プレイヤーが見つかりませんでした。");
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
            TIMEATTACK_REPORT_REQ{wish.isRanking ? fromRanking : fromLatest, wish.whom.reportId, battleStageId, wish.whom.player.playerId});
    co_await VisitAbove(std::move(argument));
}

}

std::string ClearTimeText(int hundredths)
{
    return fmt::format("{:02}:{:02}.{:02}", hundredths / 6000, hundredths / 100 % 60, hundredths % 100);
}

void TrackRecordWindow::Prepare(int battleStageId, std::string stageName, bool isRanking)
{
    stageId = battleStageId;
    stage = std::move(stageName);
    result.isRanking = isRanking;
    RankingButton->OnClick(*this, &TrackRecordWindow::Switch);
    auto const listen = [this](RankedRow& row) {
        row.onPlayer.Subscribe(*this, [this](RankedResult const& whom) { Wish(whom, false); });
        row.onSquad.Subscribe(*this, [this](RankedResult const& whom) { Wish(whom, true); });
    };
    listen(*OwnLatestClear);
    ClearTrackListRoot->SetCells<RankedRow>("ranking/Row", listen);
    ownPart->SetActive(false);
    OwnLatestClear->SetActive(false);
    NoDataGroup->SetActive(false);
    nobody->SetActive(false);
}

void TrackRecordWindow::Wish(RankedResult const& whom, bool wantsSquad)
{
    result.whom = whom;
    result.wantsSquad = wantsSquad;
    Press(WindowResult::Transition);
}

Task<> TrackRecordWindow::Switch()
{
    result.isRanking = !result.isRanking;
    co_await ShowList();
}

Task<> TrackRecordWindow::ShowList()
{
    bool const isRanking = result.isRanking;
    title->SetText(stage + (isRanking ? "　速さのランキング" : "　クリアの記録"));
    RankingButton->SetText(isRanking ? "あなたの記録" : "速さのランキング");
    caption->SetActive(!isRanking);
    ownPart->SetActive(!isRanking);
    if (isRanking)
        co_await ShowRanking();
    else
        co_await ShowLatest();
    nobody->SetActive(ClearTrackListRoot->RowCount() == 0);
    ClearTrackListRoot->ScrollTo(0);
}

Task<> TrackRecordWindow::ShowLatest()
{
    auto const reply = co_await Api<RankingApi>().TimeAttackLatestClear(stageId);
    if (!reply)
        co_return;
    auto latest = reply->latestClearList;
    std::ranges::stable_sort(latest, {}, &Ranking::no);
    std::vector<RankedResult> rows;
    for (auto const& entry : latest)
        rows.push_back(ResultOf(entry, 0));
    ClearTrackListRoot->SetRows(std::move(rows));

    auto const& own = reply->ownLatestClear;
    OwnLatestClear->SetActive(!own.empty());
    NoDataGroup->SetActive(own.empty());
    if (!own.empty())
        co_await OwnLatestClear->Show(ResultOf(own.front(), 0));
}

Task<> TrackRecordWindow::ShowRanking()
{
    auto const reply = co_await Api<RankingApi>().TimeAttackRanking(stageId);
    if (!reply)
        co_return;
    std::vector<RankedResult> rows;
    for (auto const& entry : reply->rankingList)
        rows.push_back(ResultOf(entry, entry.rank));
    ClearTrackListRoot->SetRows(std::move(rows));
}

Task<> ShowClearTimes(int battleStageId, std::string stageName, bool isRanking)
{
    for (;;)
    {
        auto const answer = co_await DialogManager::Open<TrackRecordWindow>(battleStageId, stageName, isRanking);
        if (answer.code != WindowResult::Transition)
            co_return;
        isRanking = answer.data.isRanking;
        if (answer.data.wantsSquad)
            co_await VisitSquad(answer.data, battleStageId);
        else
            co_await VisitPlayer(answer.data.whom);
    }
}

}
