#include "scenes/bossrush/BossRushView.h"

#include "api/Api.h"
#include "api/RankingApi.h"
#include "app/window/DialogManager.h"
#include "data/pictures/PicturePaths.h"
#include "framework/assets/ExternalResources.h"
#include "scenes/bossrush/BossRushRewards.h"
#include "ui/kit/Marks.h"

namespace ziz {

CONTENT_COMPONENT(BossRushQuestTab)
CONTENT_COMPONENT(BossRushQuestItem)
CONTENT_COMPONENT(BossRushView)

namespace {

int ScoreAt(data::rt::BossRushQuestData const& quest, int level)
{
    if (!quest.UserQuest)
        return 0;
    auto const& scores = *quest.UserQuest;
    return level == 60 ? scores.lv60Score : level == 80 ? scores.lv80Score : scores.lv100Score;
}

}

void BossRushQuestTab::Show(data::rt::BossRushQuestData const& quest)
{
    title->SetText(quest.master.title);
    score->SetText(fmt::to_string(quest.UserQuest ? quest.UserQuest->score : 0));
    categoryImage->SetSprite(Marks::Attribute(AttributeOf(&quest)));
}

void BossRushQuestItem::Show(data::rt::BossRushQuestData const& quest)
{
    int const score = ScoreAt(quest, level);
    levelText->SetText(fmt::format("{}Lv{}", quest.master.title, level));
    scoreText->SetText(fmt::to_string(score));
    scoreText->SetColor(ParseColor(score > 0 ? "sand" : "mist").value());
    auto const enemies = quest.master.GetStageEnemies();
    ExternalResources::ShowOrHide(boss, enemies.empty() ? "" : PicturePaths::Enemy(enemies.back()->enemyId, EnemyPicture::Illust));
}

void BossRushView::OnWake()
{
    rewardButton->onClick.Subscribe(*this, [this] { DialogManager::Open<BossRushRewardWindow>(rush, Score()).Forget(); });
    rankingButton->OnClick(*this, &BossRushView::OpenRanking);
    for (auto const& item : bossRushQuestItems)
        item->questButton->onClick.Subscribe(*this, [this, &level = item->level] { OpenQuest(level); });
}

void BossRushView::Open(std::shared_ptr<data::rt::BossRushData> shown, BossrushInfo const& info, int questId)
{
    rush = std::move(shown);
    ExternalResources::Show(background, "Contents/Background/bg_BossRush.png").Forget();
    ShowScore(info);
    ShowNextReward();
    pages = {rush, info.periodId, info.rankingSetList};
    arrows->Open(pages.Count(), 0, [this](size_t page) {
        pages.page = page;
        ShowRanking();
    });

    auto const& all = rush->quests;
    for (size_t i = 0; i < bossRushQuestTabs.size(); ++i)
    {
        bossRushQuestTabs[i]->SetActive(i < all.size());
        if (i < all.size())
            bossRushQuestTabs[i]->Show(*all[i]);
    }
    auto const first = std::ranges::find(all, questId, [](auto const& each) { return each->id(); });
    quests->Initialize(first == all.end() ? 0 : int(first - all.begin()), [this](int chosen, int) { ShowQuest(chosen); });
}

void BossRushView::ShowScore(BossrushInfo const& info)
{
    myScoreText->SetText(fmt::to_string(Score()));
    auto const end = info.endDateTime.Date();
    dateText->SetText(fmt::format("{:%Y-%m-%d %H:%M}", end));
    period->SetActive(end != DateTime());
}

void BossRushView::ShowNextReward()
{
    auto const rewards = ScoreRewardsOf(rush->master);
    auto const next = std::ranges::find_if(rewards, [this](auto const* reward) { return reward->score > Score(); });
    nextReward->SetActive(next != rewards.end());
    completeObject->SetActive(!rewards.empty() && next == rewards.end());
    if (next == rewards.end())
        return;
    nextRewardItem->Show({(*next)->itemType, (*next)->itemId, (*next)->amount});
    nextRewardText->SetText("次は " + fmt::to_string((*next)->score));
}

void BossRushView::ShowQuest(int index)
{
    if (index < 0 || index >= int(rush->quests.size()))
        return;
    sheet->Close();
    quest = rush->quests[size_t(index)];
    for (auto const& item : bossRushQuestItems)
        item->Show(*quest);
}

/// The battle is fought, and its score reckoned, at the level that the quest has now.
void BossRushView::OpenQuest(int level)
{
    quest->Level = level;
    Api<RankingApi>().BossRushQuestSettingUpdate(quest->id(), level).Forget();
    sheet->Open(QuestType::Bossrush, quest->id());
}

void BossRushView::ShowRanking()
{
    constexpr size_t most = 3;
    rankingText->SetText(pages.Title());
    pages.ShowAttribute(*categoryImage);
    auto const places = pages.Best();
    best->Show(places | std::views::take(most));
}

Task<> BossRushView::OpenRanking()
{
    auto const reply = co_await Api<RankingApi>().BossRushRanking(rush->master.id, pages.periodId);
    if (!reply || reply->rankingSetList.empty())
        co_return;
    auto all = pages;
    all.sets = reply->rankingSetList;
    auto const answer = co_await DialogManager::Open<BossRushRankingWindow>(std::move(all));
    arrows->Show(answer.data);
}

}
