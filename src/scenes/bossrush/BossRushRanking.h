// Who has scored most in a boss rush: in all, and in each of its quests.
#pragma once

#include "app/window/GeneralWindow.h"
#include "data/quest/BossRushData.h"
#include "scenes/ranking/RankedRow.h"
#include "ui/kit/PageTurner.h"
#include "ui/kit/RowList.h"
#include "ui/list/RecyclingList.h"

namespace ziz {

/// The pages of a ranking: the totals, then quest by quest.
struct BossRushPages
{
    std::shared_ptr<data::rt::BossRushData> rush;
    int periodId = 0;
    std::vector<BossrushRankingSet> sets;
    size_t page = 0;

    size_t Count() const { return rush->quests.size() + 1; }
    /// Null for the totals.
    data::rt::BossRushQuestData const* Quest() const;
    std::string Title() const;
    std::vector<BossrushRankInfo> Best() const;
    /// Only a quest's own is shown.
    void ShowAttribute(Image& sign) const;
};

/// Its own colour, or that of all.
AttributeType AttributeOf(data::rt::BossRushQuestData const* quest);

class BossRushRankingItem : public Component
{
public:
    void Show(BossrushRankInfo const& place);

private:
    Ref<RankBadge> badge;
    Ref<Text> playerNameText, scoreText;

    FIELDS(BossRushRankingItem, badge, playerNameText, scoreText)
};

/// All of them. The result is the page that was shown last.
class BossRushRankingWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "bossrush/Ranking";

    size_t result = 0;

    void Prepare(BossRushPages shown);

private:
    void Show();

    BossRushPages pages;

    Ref<Text> title;
    Ref<Image> categoryImage;
    Ref<PageTurner> arrows;
    Ref<RecyclingList> ranking;

    FIELDS(BossRushRankingWindow, title, categoryImage, arrows, ranking)
};

}
