#include "scenes/bossrush/BossRushRanking.h"

#include "ui/kit/Marks.h"

namespace ziz {

CONTENT_COMPONENT(BossRushRankingItem)
CONTENT_COMPONENT(BossRushRankingWindow)

data::rt::BossRushQuestData const* BossRushPages::Quest() const
{
    return page == 0 ? nullptr : rush->quests[page - 1].get();
}

std::string BossRushPages::Title() const { return (Quest() ? Quest()->master.title : "TOTAL") + " HIGHSCORE RANKING"; }

std::vector<BossrushRankInfo> BossRushPages::Best() const
{
    auto const found = std::ranges::find(sets, Quest() ? Quest()->id() : 0, &BossrushRankingSet::bossrushQuestId);
    return found == sets.end() ? std::vector<BossrushRankInfo>() : found->rankingList;
}

void BossRushPages::ShowAttribute(Image& sign) const
{
    auto const attribute = AttributeOf(Quest());
    sign.SetActive(attribute != AttributeType());
    sign.SetSprite(Marks::Attribute(attribute));
}

AttributeType AttributeOf(data::rt::BossRushQuestData const* quest)
{
    return quest ? AttributeType(quest->master.attribute) : AttributeType();
}

void BossRushRankingItem::Show(BossrushRankInfo const& place)
{
    badge->Show(place.rank);
    playerNameText->SetText(place.playerInfo.playerName);
    scoreText->SetText(fmt::to_string(place.score));
}

void BossRushRankingWindow::Prepare(BossRushPages shown)
{
    pages = std::move(shown);
    ranking->SetCells<RankedRow>("ranking/Row");
    arrows->Open(pages.Count(), pages.page, [this](size_t page) {
        result = pages.page = page;
        Show();
    });
}

void BossRushRankingWindow::Show()
{
    title->SetText(pages.Title());
    pages.ShowAttribute(*categoryImage);
    std::vector<RankedResult> rows;
    for (auto const& place : pages.Best())
        rows.push_back({.rank = place.rank, .player = place.playerInfo, .squad = place.organizeInfo, .value = fmt::to_string(place.score)});
    ranking->SetRows(std::move(rows));
    ranking->ScrollTo(0);
}

}
