#include "scenes/unit/PilotAbilities.h"

#include "app/motion/Motion.h"
#include "data/runtime/Unit.h"

namespace ziz {

CONTENT_COMPONENT(PilotValueRow)
CONTENT_COMPONENT(PilotAbilities)

void PilotValueRow::Show(PilotValue const& value, int added)
{
    counting.Stop();
    filling.Stop();
    label->SetText(value.name);
    counting = Motion::Count(*number, 0, value.value);
    bonus->SetText(added > 0 ? fmt::format("(+{})", added) : "");
    fill->SetFillAmount(0);
    filling = Motion::Fill(*fill, value.share);
}

void PilotAbilities::OnWake()
{
    auto const choose = [this](bool isChart) {
        showsChart = isChart;
        ShowValues();
    };
    chartButton->onClick.Subscribe(*this, [choose] { choose(true); });
    numbersButton->onClick.Subscribe(*this, [choose] { choose(false); });
}

void PilotAbilities::Show(ShownPilot const& wanted)
{
    shown = wanted;
    ShowLevel();
    ShowValues();
    skills->Show(PagesOf(*shown.pilot), [this](SkillRow& row, auto const& skill) { row.Show(skill, shown.hasLevels); });
}

void PilotAbilities::ShowLevel()
{
    auto const& pilot = *shown.pilot;
    levels->SetActive(shown.hasLevels);
    level->SetText(fmt::to_string(pilot.Level()));
    experience->SetFillAmount(pilot.calcExp(pilot.Exp(), 0).amount);
}

void PilotAbilities::ShowValues()
{
    chart->SetActive(showsChart);
    numbers->SetActive(!showsChart);
    chartButton->SetActive(!showsChart);
    numbersButton->SetActive(showsChart);
    if (!shown.pilot)
        return;
    auto const now = ValuesOf(data::rt::Unit{.character = shown.pilot, .supportCharacter = shown.support}.PilotParam());
    if (showsChart)
        return ShowArea(*area, now);
    auto const support = ValuesOf(shown.support ? shown.support->ParamBasic() : CharacterParameter());
    values->Show(std::views::iota(size_t(0), now.size()), [&](PilotValueRow& row, size_t i) {
        row.Show(now[i], data::rt::Character::AdjustParam(support[i].value));
    });
}

}
