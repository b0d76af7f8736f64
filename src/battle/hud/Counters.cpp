#include "battle/hud/Counters.h"

#include "ui/kit/Marks.h"
#include "utility/Numbers.h"

namespace ziz::Battle {

CONTENT_COMPONENT(Counters)

SplitNumber SplitNumber::OfTime(float seconds)
{
    auto const hundredths = ToInt<int64_t>(seconds * 100);
    return {fmt::to_string(hundredths / 100), fmt::format(".{:02}", hundredths % 100)};
}

SplitNumber SplitNumber::OfDamage(float damage)
{
    struct { float size; std::string_view letter; } const units[] = {{1e9f, "B"}, {1e6f, "M"}, {1e3f, "K"}, {1, ""}};
    auto const& unit = *std::ranges::find_if(units, [&](auto const& each) { return damage >= each.size || each.size == 1; });
    auto const text = fmt::format("{:.1f}", damage / unit.size);
    auto const point = text.find('.');
    return {text.substr(0, point), text.substr(point) + (unit.letter.empty() ? "" : fmt::format("<color=#ffdd00>{}</color>", unit.letter))};
}

void Counters::OnShow()
{
    bool const isMock = battle->setup.IsMockBattle(), isScored = battle->score.IsCounted();
    timer->SetActive(!isMock);
    dps->SetActive(isMock);
    time->SetActive(isMock || battle->time.UseTimeCount());
    score->SetActive(isScored);
    progress->SetActive(!isScored);
    drops->SetActive(!isScored);
    Update();
}

void Counters::Update()
{
    ShowNumber();
    ShowProgress();
    scoreCounter->SetText(fmt::to_string(battle->score.Total()));
    ShowDrops();
}

/// The time that is left, or in practice the damage in a second.
void Counters::ShowNumber()
{
    auto const number = battle->setup.IsMockBattle() ? SplitNumber::OfDamage(battle->surroundings.Dps()) : SplitNumber::OfTime(battle->time.RemainTime());
    timeCountDownFrame->SetText(number.whole);
    timeRest->SetText(number.rest);
}

void Counters::ShowProgress()
{
    int const planned = battle->enemies->TotalSpawnCount(), died = battle->enemies->TotalDieCount();
    progressText->SetText(ProgressText(died, planned) + "%");
    missionProgressBar->SetFillAmount(planned > 0 ? float(died) / float(planned) : 0);
}

std::string Counters::ProgressText(int died, int planned)
{
    if (planned <= 0)
        return "0.0";
    int64_t const tenths = int64_t(died) * 1000 / planned;
    return tenths >= 1000 ? "100" : fmt::format("{}.{}", tenths / 10, tenths % 10);
}

/// With the letters of the best one.
void Counters::ShowDrops()
{
    size_t const count = battle->items.ObtainedItems().size();
    if (std::exchange(shownDrops, count) == count)
        return;
    dropItemText->SetText(fmt::format("×{:03}", count));
    auto best = Rarity::N;
    for (auto const& drop : std::span(battle->setup.drops).first(count))
        best = std::max(best, drop.rarity);
    dropRarity->SetSprite(Marks::Letters(best));
}

}
