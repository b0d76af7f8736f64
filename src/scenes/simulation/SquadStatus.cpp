#include "scenes/simulation/SquadStatus.h"

#include "data/pictures/PicturePaths.h"
#include "framework/assets/ExternalResources.h"
#include "ui/kit/Marks.h"

namespace ziz {

CONTENT_COMPONENT(UnitStatus)
CONTENT_COMPONENT(SquadStatus)

namespace {

constexpr float Low = 0.3f, HealSeconds = 1.2f;

}

void UnitStatus::Show(data::rt::SortiePlayerUnit const& unit)
{
    auto const person = unit.Character();
    pilot->SetText(person ? person->MasterRow().Name() : "");
    if (person)
    {
        ExternalResources::Show(characterImage, PicturePaths::Pilot(person->MasterRow(), PilotPicture::IconM)).Forget();
        line->SetColor(Marks::LineColor(person->MasterRow().rarity));
    }
    hpRecoveryImage->SetActive(false);
    ShowShare(unit.HpShare());
}

void UnitStatus::ShowShare(float now)
{
    bool const isLost = now <= 0, isLow = now < Low && !isLost;
    shown = now;
    face->SetActive(!isLost);
    signalLostObject->SetActive(isLost);
    pirotAlertObject->SetActive(isLow);
    fill->SetFillAmount(now);
    fill->SetColor(ParseColor(isLow ? "loss" : "good").value());
    share->SetText(isLost ? "途絶" : fmt::format("{:.0f}%", now * 100));
}

void UnitStatus::Heal(data::rt::SortiePlayerUnit const& unit)
{
    float const from = shown, to = unit.HpShare();
    if (to <= 0)
        return;
    hpRecoveryImage->SetActive(true);
    hpRecoveryImage->SetFillAmount(to);
    TweenValue(*this, from, to, HealSeconds, [this, to](float now) {
        ShowShare(now);
        if (now >= to)
            hpRecoveryImage->SetActive(false);
    });
}

std::vector<data::rt::SortiePlayerUnit const*> SquadStatus::UnitsOf(data::rt::SortiePlayerGroup const& squad)
{
    std::vector<data::rt::SortiePlayerUnit const*> found;
    for (auto const& unit : squad.Units)
        if (!unit.isEmpty())
            found.push_back(&unit);
    return found;
}

void SquadStatus::Show(data::rt::SortiePlayerGroup const& squad)
{
    number->SetText(std::to_string(squad.GroupNum));
    m_TeamCost->SetText(std::to_string(squad.Stamina()));
    units->Show(UnitsOf(squad), [](UnitStatus& row, auto const* unit) { row.Show(*unit); });
}

void SquadStatus::Heal(data::rt::SortiePlayerGroup const& squad)
{
    auto const rows = units->Rows();
    auto const shown = UnitsOf(squad);
    for (size_t i = 0; i < std::min(rows.size(), shown.size()); ++i)
        rows[i]->Heal(*shown[i]);
}

}
