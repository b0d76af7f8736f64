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
    return {text.substr(0, point), text.substr(point).append(unit.letter)};
}

void Counters::OnShow()
{
    bool const isMock = battle->setup.IsMockBattle(), isScored = battle->score.IsCounted();
    timer->SetActive(!isMock);
    dps->SetActive(isMock);
    score->SetActive(isScored);
    progress->SetActive(!isScored);
    drops->SetActive(!isScored);
    if (isMock)
        ShowDps(0);
    else
        ShowTime(battle->time.UseTimeCount() ? std::optional(battle->time.RemainTime()) : std::nullopt);
    SetTotalSpawnCount(battle->enemies->TotalSpawnCount());
    SetScore(0);
    dropItemText->SetText("×000");
    dropRarity->SetSprite(Marks::Letters(bestDrop));
}

void Counters::ShowTime(std::optional<float> seconds)
{
    if (battle->setup.IsMockBattle())
        return;
    time->SetActive(seconds.has_value());
    if (seconds)
        Show(SplitNumber::OfTime(*seconds));
}

void Counters::ShowDps(float damage) { Show(SplitNumber::OfDamage(damage)); }

void Counters::Show(SplitNumber const& number)
{
    timeCountDownFrame->SetText(number.whole);
    timeRest->SetText(number.rest);
}

void Counters::SetTotalSpawnCount(int count)
{
    planned = count;
    ShowProgress();
}

void Counters::SetTotalDieCount(int count)
{
    if (std::exchange(died, count) != count)
        ShowProgress();
}

void Counters::ShowProgress()
{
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

void Counters::SetScore(int shown) { scoreCounter->SetText(GroupDigits(shown)); }

void Counters::UpdateItemNumber(int count, Rarity rarity)
{
    dropItemText->SetText(fmt::format("×{:03}", count));
    if (rarity <= bestDrop)
        return;
    bestDrop = rarity;
    dropRarity->SetSprite(Marks::Letters(rarity));
}

}
