#include "scenes/bossrush/BossRushScene.h"

#include "api/Api.h"
#include "api/RankingApi.h"
#include "app/scene/Ways.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/local/UserIngameData.h"
#include "data/runtime/RuntimeData.h"
#include "framework/store/LocalDataModel.h"
#include "scenes/bossrush/BossRushRewards.h"
#include "ui/window/ReceivedWindows.h"

namespace ziz {

namespace {

constexpr int help = 254;

}

Task<> BossRushScene::Prepare(bool)
{
    int const id = Argument().bossRushId;
    auto const known = RuntimeData::Instance()->bossRushGroupData.GetBossRushData(id);
    auto const before = known ? known->total : nullptr;
    auto const reply = co_await Api<RankingApi>().BossRushInfo(id);
    auto const rush = RuntimeData::Instance()->bossRushGroupData.GetBossRushData(id);
    if (!rush)
        co_return;
    isScoreKnown = bool(reply);
    auto const info = reply && !reply->bossrushInfos.empty() ? reply->bossrushInfos.front() : BossrushInfo();
    if (before && before->periodId != info.periodId)
        Argument().lastScore = std::min(Argument().lastScore, 0);  // a week has begun during the battle, and with it all rewards
    view = LoadTemplate<BossRushView>("bossrush/BossRush", Object());
    view->Open(rush, info, Argument().bossRushQuestId);
}

void BossRushScene::Enter(bool isSceneBack)
{
    if (!view)
        return LeaveClosed().Forget();
    if (!isSceneBack && isScoreKnown)
        ShowRewards().EndWith(Token()).Forget();
}

Task<> BossRushScene::LeaveClosed()
{
    co_await WindowUtility::Tell("今は開催中の連戦がありません。");
    Ways::Back();
}

Task<> BossRushScene::ShowNewRewards()
{
    int const id = Argument().bossRushId, score = view->Score();
    auto const seen = LocalDataModel::Get<LocalData::UserIngameData>();
    bool const areNew = std::exchange(seen->lastBossRushId, id) != id || seen->lastBossRushTotalScore > score;
    seen->lastBossRushTotalScore = score;
    seen->Save();
    if (areNew)
        co_await DialogManager::Open<BossRushRewardWindow>(RuntimeData::Instance()->bossRushGroupData.GetBossRushData(id), score);
}

Task<> BossRushScene::ShowRewards()
{
    auto const& scenes = SceneManager::Instance();
    co_await ScreenHeader::OfferNewHelp(help);
    co_await Until([&scenes] { return !scenes.IsTransition() && scenes.AppendSceneInstances().empty(); });
    co_await ShowNewRewards();
    int const before = std::exchange(Argument().lastScore, -1);
    if (before < 0)
        co_return;
    std::vector<data::rt::ItemContainer> earned;
    for (auto const* reward : ScoreRewardsOf(RuntimeData::Instance()->bossRushGroupData.GetBossRushData(Argument().bossRushId)->master))
        if (before < reward->score && reward->score <= view->Score())
            earned.emplace_back(reward->itemType, reward->itemId, reward->amount);
    std::string const text = "以下のアイテムがメールで送られました。";
    if (!earned.empty())
        co_await DialogManager::Open<GetItemResultWindow>(earned, text);
}

}
