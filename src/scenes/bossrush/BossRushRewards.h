// What the total score of a boss rush earns, reward by reward.
#pragma once

#include "app/window/GeneralWindow.h"
#include "data/quest/BossRushData.h"
#include "platform/ui/ScrollRect.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// The lowest first.
Master::BossrushScoreRewardMaster::Rows ScoreRewardsOf(Master::BossrushRecord const& rush);

class BossRushRewardItem : public Component
{
public:
    void Show(Master::BossrushScoreRewardRecord const& reward, int score);

private:
    Ref<Text> scoreText;
    Ref<ItemIcon> item;
    Ref<SceneObject> recievedObject;

    FIELDS(BossRushRewardItem, scoreText, item, recievedObject)
};

class BossRushRewardWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "bossrush/Rewards";

    void Prepare(std::shared_ptr<data::rt::BossRushData> rush, int score);

private:
    Ref<Text> myScoreText, maxScoreText;
    Ref<Image> scoreBarImage;
    Ref<SceneObject> completeObject;
    Ref<ScrollRect> scroll;
    Ref<RowList<BossRushRewardItem>> rewards;

    FIELDS(BossRushRewardWindow, myScoreText, maxScoreText, scoreBarImage, completeObject, scroll, rewards)
};

}
