// A boss rush: what the player has scored in it, the best of all players, and its bosses at three levels.
#pragma once

#include "app/scene/argument/BossRushSceneArgument.h"
#include "scenes/bossrush/BossRushRanking.h"
#include "scenes/quest/StageSheet.h"
#include "ui/Tabs.h"
#include "ui/kit/ScreenHeader.h"

namespace ziz {

class BossRushQuestTab : public Component
{
public:
    void Show(data::rt::BossRushQuestData const& quest);

private:
    Ref<Text> title, score;
    Ref<Image> categoryImage;

    FIELDS(BossRushQuestTab, title, score, categoryImage)
};

/// A boss at one level.
class BossRushQuestItem : public Component
{
public:
    void Show(data::rt::BossRushQuestData const& quest);

    int level = 60;
    Ref<Button> questButton;

private:
    Ref<Text> levelText, scoreText;
    Ref<Image> boss;

    FIELDS(BossRushQuestItem, level, questButton, levelText, scoreText, boss)
};

class BossRushView : public Component
{
public:
    void Open(std::shared_ptr<data::rt::BossRushData> shown, BossrushInfo const& info, int questId);
    int Score() const { return rush && rush->total ? rush->total->score : 0; }

private:
    void OnWake() override;
    void ShowScore(BossrushInfo const& info);
    void ShowNextReward();
    void ShowQuest(int index);
    void ShowRanking();
    void OpenQuest(int level);
    Task<> OpenRanking();

    std::shared_ptr<data::rt::BossRushData> rush;
    std::shared_ptr<data::rt::BossRushQuestData> quest;
    BossRushPages pages;

    Ref<ScreenHeader> header;
    Ref<Image> background, categoryImage;
    Ref<Text> myScoreText, dateText, nextRewardText, rankingText;
    Ref<ItemIcon> nextRewardItem;
    Ref<SceneObject> period, nextReward, completeObject;
    Ref<Button> rewardButton, rankingButton;
    Ref<PageTurner> arrows;
    Ref<TabToggleController> quests;
    std::vector<Ref<BossRushQuestTab>> bossRushQuestTabs;
    std::vector<Ref<BossRushQuestItem>> bossRushQuestItems;
    Ref<RowList<BossRushRankingItem>> best;
    Ref<StageSheet> sheet;

    FIELDS(BossRushView, header, background, categoryImage, myScoreText, dateText, nextRewardText, rankingText, nextRewardItem, period, nextReward,
           completeObject, rewardButton, rankingButton, arrows, quests, bossRushQuestTabs, bossRushQuestItems, best, sheet)
};

}
