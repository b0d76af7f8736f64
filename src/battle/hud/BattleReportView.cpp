#include "battle/hud/BattleReportView.h"

#include "battle/hud/PilotPictures.h"
#include "rules/PlayerDamageCalcParams.h"
#include "utility/Numbers.h"

namespace ziz::Battle {

CONTENT_COMPONENT(BattleReportColumn)
CONTENT_COMPONENT(BattleReportView)

namespace {

double Share(int64_t part, int64_t whole) { return whole > 0 ? double(part) / double(whole) : 0; }

std::string Percent(double share) { return fmt::format("{}％", int(RoundHalfEven(share * 100))); }

}

void BattleReportColumn::Show(PlayerUnit* shown)
{
    unit = shown;
    detailButton->SetActive(shown);
    for (auto const& gauge : {dealtGauge, takenGauge, defeatedGauge})
        gauge->SetFillAmount(0);
}

void BattleReportColumn::Update(UnitCounters const& counters, SquadTotals const& totals)
{
    auto const dealtDamage = TotalDamage(counters);
    double const dealtPart = Share(dealtDamage, totals.dealt), takenPart = Share(counters.takenDamages, totals.taken);
    dealt->SetText(fmt::to_string(dealtDamage));
    dealtShare->SetText(Percent(dealtPart));
    taken->SetText(fmt::to_string(counters.takenDamages));
    takenShare->SetText(Percent(takenPart));
    defeated->SetText(fmt::to_string(counters.defeatEnemies));
    Approach(*dealtGauge, dealtPart);
    Approach(*takenGauge, takenPart);
    Approach(*defeatedGauge, Share(counters.defeatEnemies, totals.enemies));
}

void BattleReportView::OnShow()
{
    SetActive(!battle->setup.isIntroBattle);
    std::ranges::copy_if(battle->units->AllUnits(), std::back_inserter(units), [](auto const* unit) { return !unit->IsGate(); });
    reportButton->onClick.Subscribe(*this, [this] { Hear("press"), OpenList(true); });
    closeButton->onClick.Subscribe(*this, [this] { Hear("press"), OpenList(false); });
    detail->backButton->onClick.Subscribe(*this, [this] { OpenList(true); });
    detail->sendButtonL->onClick.Subscribe(*this, [this] { Step(-1); });
    detail->sendButtonR->onClick.Subscribe(*this, [this] { Step(1); });
    for (auto const& button : {detail->sendButtonL, detail->sendButtonR})
        button->SetActive(units.size() > 1);
    slots->onNewRow = [this](BattleReportColumn& slot) {
        slot.detailButton->onClick.Subscribe(*this, [this, &slot] { OpenDetail(slot.unit); });
    };
    slots->Show(Pilots(battle->setup), [this](BattleReportColumn& slot, UnitStats const* unit) { slot.Show(battle->units->Find(unit->unitNumber)); });
    OpenList(false);
}

void BattleReportView::OpenList(bool isOpen)
{
    detail->SetActive(false);
    closeButton->SetActive(isOpen);
    slots->SetActive(isOpen);
}

void BattleReportView::OpenDetail(PlayerUnit const* unit)
{
    current = size_t(std::ranges::find(units, unit) - units.begin());
    slots->SetActive(false);
    detail->SetActive(true);
    Step(0);
}

void BattleReportView::Step(int by)
{
    if (by != 0 && detail->IsChanging())
        return;
    current = (current + units.size() + size_t(by)) % units.size();
    detail->Show(*units[current], by);
}

UnitCounters const& BattleReportView::CountersOf(PlayerUnit& unit) const
{
    auto const found = fallen.find(unit.UnitNumber());
    return found == fallen.end() ? unit.Record().counters : found->second;
}

void BattleReportView::OnUpdate()
{
    if (!battle)
        return;
    for (auto* unit : units)
        if (unit->IsDead())
            fallen.try_emplace(unit->UnitNumber(), unit->Record().counters);
    if (detail->Object().IsActive())
        detail->Update(*units[current], CountersOf(*units[current]));
    if (!slots->Object().IsActive())
        return;
    SquadTotals totals{.enemies = battle->enemies->TotalSpawnCount()};
    for (auto* unit : units)
    {
        totals.dealt += TotalDamage(CountersOf(*unit));
        totals.taken += CountersOf(*unit).takenDamages;
    }
    for (auto const& slot : slots->Rows())
        slot->Update(slot->unit ? CountersOf(*slot->unit) : UnitCounters(), totals);
}

}
