#include "scenes/hangar/UnitList.h"

#include "app/sound/SoundUtility.h"
#include "app/window/DialogManager.h"
#include "data/runtime/PlayerChanges.h"
#include "data/system/TutorialManager.h"
#include "platform/content/ContentFile.h"
#include "ui/ListWindows.h"

namespace ziz {

namespace {

Image& IconOf(Button const& button)
{
    return *button.Object().Find("icon")->Get<Image>();
}

}

void UnitList::Prepare(Kind const& kind, Source wanted)
{
    source = std::move(wanted);
    sort = LocalData::UserSortData::Get(kind.sort);
    filter = LocalData::UserFilterData::Get(kind.filter);
    filterButton->OnClick(*this, &UnitList::ChooseFilter);
    sortButton->OnClick(*this, &UnitList::ChooseSort);
    orderButton->onClick.Subscribe(*this, [this] { TurnOrder(); });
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
    auto rows = source({*filter, *sort, display});
    ids.clear();
    for (auto const& row : rows)
        ids.push_back(row.id);
    nothing->SetActive(rows.empty());
    cells->SetRows(std::move(rows));
    ShowSetting();
}

void UnitList::ShowSetting()
{
    sortButton->SetText(std::string(sort->Labels()[size_t(sort->index)]));
    IconOf(*orderButton).SetSprite(Sprite::Load(ContentPath(sort->IsAscending() ? "icons/up.png" : "icons/down.png")));
    IconOf(*filterButton).SetColor(ParseColor(filter->IsChanged() ? "lamp" : "sand").value());
}

void UnitList::ShowFromStart()
{
    Refresh();
    cells->ScrollTo(0);
}

void UnitList::ShowUsual(bool isShown)
{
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

Task<> UnitList::ChooseSort()
{
    SoundUtility::PlaySE(SEType::SortButton);
    auto const answer = co_await DialogManager::Open<SortWindow>(sort);
    if (answer == WindowResult::Ok)
        ShowFromStart();
}

Task<> UnitList::ChooseFilter()
{
    SoundUtility::PlaySE(SEType::FilterButton);
    auto const answer = co_await DialogManager::Open<FilterWindow>(filter);
    if (answer == WindowResult::Ok)
        ShowFromStart();
}

void UnitList::TurnOrder()
{
    SoundUtility::PlaySE(SEType::SortOrderButton);
    sort->sortOrderType = sort->IsAscending() ? CommonSortOrderType::Descending : CommonSortOrderType::Ascending;
    sort->Save();
    ShowFromStart();
}

void LockingList::PrepareLocks()
{
    lockInformation->SetActive(false);
    lockButton->onValueChanged.Subscribe(*this, [this](bool isLocking) {
        lockInformation->SetActive(isLocking);
        ShowUsual(!isLocking);
    });
}

}
