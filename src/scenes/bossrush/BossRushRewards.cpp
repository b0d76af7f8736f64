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

void BossRushRewardItem::Show(Master::BossrushScoreRewardRecord const& reward, int score)
{
    bool const isReached = reward.score <= score;
    scoreText->SetText(fmt::to_string(reward.score));
    scoreText->SetColor(ParseColor(isReached ? "mist" : "sand").value());
    item->Show({reward.itemType, reward.itemId, reward.amount});
    recievedObject->SetActive(isReached);
}

void BossRushRewardWindow::Prepare(std::shared_ptr<data::rt::BossRushData> rush, int score)
{
    constexpr float inView = 5;
    auto const all = ScoreRewardsOf(rush->master);
    float const count = float(all.size()), way = WayThrough(all, score);
    myScoreText->SetText(fmt::to_string(score));
    maxScoreText->SetText("/" + fmt::to_string(all.empty() ? 0 : all.back()->score));
    scoreBarImage->SetFillAmount(way);
    completeObject->SetActive(way >= 1);
    rewards->Show(all, [&](BossRushRewardItem& row, auto const* reward) { row.Show(*reward, score); });
    scroll->SetHorizontalPosition(count > inView ? std::min(way * count / (count - inView), 1.0f) : 0);
}

}
