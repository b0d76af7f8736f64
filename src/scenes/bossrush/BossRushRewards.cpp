#include "scenes/bossrush/BossRushRewards.h"

namespace ziz {

CONTENT_COMPONENT(BossRushRewardItem)
CONTENT_COMPONENT(BossRushRewardWindow)

Master::BossrushScoreRewardMaster::Rows ScoreRewardsOf(Master::BossrushRecord const& rush)
{
    auto rewards = rush.GetScoreRewards();
    std::ranges::stable_sort(rewards, {}, &Master::BossrushScoreRewardRecord::score);
    return rewards;
}

/// Each reward has the same share of the bar, whatever its score.
static float WayThrough(Master::BossrushScoreRewardMaster::Rows const& rewards, int score)
{
    if (rewards.empty())
        return 0;
    auto const next = std::ranges::find_if(rewards, [score](auto const* reward) { return reward->score > score; });
    float reached = float(next - rewards.begin());
    if (next != rewards.end())
    {
        int const before = next == rewards.begin() ? 0 : (*std::prev(next))->score;
        reached += float(score - before) / float((*next)->score - before);
    }
    return reached / float(rewards.size());
}

void BossRushRewardItem::Show(Master::BossrushScoreRewardRecord const& reward, int score, bool isNext)
{
    bool const isReached = reward.score <= score;
    data::rt::ItemContainer const goods{reward.itemType, reward.itemId, reward.amount};
    scoreText->SetText(fmt::to_string(reward.score));
    scoreText->SetColor(ParseColor(isReached ? "mist" : "sand").value());
    item->Show(goods);
    nameText->SetText(goods.Name());
    recievedObject->SetActive(isReached);
    missingText->SetText(isReached ? "" : "あと " + fmt::to_string(reward.score - score));
    next->SetActive(isNext);
}

void BossRushRewardWindow::Prepare(std::shared_ptr<data::rt::BossRushData> rush, int score)
{
    constexpr size_t inView = 3;
    auto const all = ScoreRewardsOf(rush->master);
    int const most = all.empty() ? 0 : all.back()->score;
    auto const next = std::ranges::find_if(all, [score](auto const* reward) { return reward->score > score; });
    myScoreText->SetText(fmt::to_string(score));
    maxScoreText->SetText("/" + fmt::to_string(most));
    scoreBarImage->SetFillAmount(WayThrough(all, score));
    completeObject->SetActive(next == all.end() && !all.empty());
    rewards->Show(all, [&](BossRushRewardItem& row, auto const* reward) { row.Show(*reward, score, next != all.end() && reward == *next); });

    auto const before = size_t(next - all.begin());
    scroll->SetHorizontalPosition(all.size() > inView && before > 1 ? std::min(float(before - 1) / float(all.size() - inView), 1.0f) : 0);
}

}
