#include "scenes/hangar/UnitList.h"

#include "app/backkey/BackKeyManager.h"
#include "data/runtime/PlayerChanges.h"
#include "data/system/TutorialManager.h"

namespace ziz {

void UnitList::Prepare(Kind const& kind, Source wanted)
{
    source = std::move(wanted);
    listBar->Use(kind.filter, kind.sort);
    listBar->onChange.Subscribe(*this, [this] { ShowFromStart(); });
    for (size_t i = 0; i < displays.size(); ++i)
        displays[i]->onValueChanged.Subscribe(*this, [this, i](bool) { ChooseDisplay(i); });

    cells->axis = kind.axis;
    cells->lanes = kind.lanes;
    cells->spacing = kind.spacing;
    ListenToCells(kind.cell);
    PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts changed) {
        using enum PlayerPart;
        if (changed.Has(Characters) || changed.Has(Zurs) || changed.Has(Weapons) || changed.Has(Squads))
            Refresh();
    });
    Refresh();
}

void UnitList::ListenToCells(std::string_view path)
{
    bool const canHold = TutorialManager::Instance().IsEnd();
    cells->SetCells<UnitCell>(path, [this, canHold](UnitCell& cell) {
        auto& button = *cell.Object().Get<Button>();
        button.onClick.Subscribe(*this, [this, &cell] { onTap.Send(cell.Id()); });
        if (canHold)
            button.onLongPress.Subscribe(*this, [this, &cell] { onHold.Send(cell.Id()); });
    });
}

void UnitList::Refresh()
{
    listBar->ShowSetting();
    auto rows = source({listBar->Filter(), listBar->Sort(), display});
    ids.clear();
    for (auto const& row : rows)
        ids.push_back(row.id);
    nothing->SetActive(rows.empty());
    cells->SetRows(std::move(rows));
}

void UnitList::ShowFromStart()
{
    Refresh();
    cells->ScrollTo(0);
}

void UnitList::ShowUsual(bool isShown)
{
    listBar->SetActive(isShown);
    for (auto const& part : usual)
        part->SetActive(isShown);
}

void UnitList::ShowNote(std::string text)
{
    note->SetActive(!text.empty());
    note->SetText(std::move(text));
}

/// A touch on the one that is shown leads back to what units are worth.
void UnitList::ChooseDisplay(size_t chosen)
{
    display = displays[chosen]->IsOn() ? int(chosen) + 1 : 0;
    for (size_t i = 0; i < displays.size(); ++i)
        if (i != chosen)
            displays[i]->SetIsOnWithoutNotify(false);
    Refresh();
}

void UnitList::ShowStandard()
{
    display = 0;
    for (auto const& toggle : displays)
        toggle->SetIsOnWithoutNotify(false);
}

void LockingList::PrepareLocks(std::vector<std::string_view> waysOut)
{
    lockInformation->SetActive(false);
    lockButton->onValueChanged.Subscribe(*this, [this, waysOut = std::move(waysOut)](bool isLocking) {
        lockInformation->SetActive(isLocking);
        for (auto const way : waysOut)
            header->Object().Find(way)->SetActive(!isLocking);
        ShowUsual(!isLocking);
    });
    BackKeyManager::Instance().SetHandler(*this, BackKeyOrder::Screen, [this] {
        bool const wasLocking = IsLocking();
        EndLocking();
        return wasLocking;
    });
}

}
