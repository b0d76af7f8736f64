#include "scenes/hangar/UnitList.h"

#include "app/window/DialogManager.h"
#include "data/runtime/PlayerChanges.h"
#include "framework/assets/ExternalResources.h"
#include "platform/content/ContentFile.h"
#include "ui/ListWindows.h"
#include "ui/kit/Marks.h"

namespace ziz {

namespace {

void ShowText(SceneObject& tag, std::string text)
{
    tag.SetActive(!text.empty());
    tag.GetInChildren<Text>(true)->SetText(std::move(text));
}

Image& IconOf(Button const& button)
{
    return *button.Object().Find("icon")->Get<Image>();
}

}

Task<> UnitCell::Show(ListedUnit const& unit)
{
    id = unit.id;
    back->SetColor(unit.color);
    frame->SetSprite(Marks::Frame(unit.rarity));
    name->SetText(unit.name);
    note->SetText(unit.note);
    ShowText(*number, unit.number ? fmt::to_string(*unit.number) : "");
    rank->SetActive(unit.stars > 0);
    stars->Show(unit.stars);
    attribute->SetActive(unit.attribute.has_value());
    if (unit.attribute)
        attribute->SetSprite(Marks::Attribute(*unit.attribute));
    emblemBase->SetActive(!unit.emblem.empty());
    ShowText(*place, unit.place);
    locked->SetActive(unit.isLocked);
    isNew->SetActive(unit.isNew);
    chosen->SetActive(unit.isChosen);
    ExternalResources::Show(picture, unit.picture).Forget();
    if (!unit.emblem.empty())
        ExternalResources::Show(emblem, unit.emblem).Forget();
    co_return;
}

void UnitList::Prepare(Kind const& kind, Source wanted)
{
    source = std::move(wanted);
    sort = LocalData::UserSortData::Get(kind.setting);
    filter = LocalData::UserFilterData::Get(kind.setting);
    header->SetTitle(std::string(kind.title));
    lockButton->SetActive(kind.canLock);
    filterButton->OnClick(*this, &UnitList::ChooseFilter);
    sortButton->OnClick(*this, &UnitList::ChooseSort);
    orderButton->onClick.Subscribe(*this, [this] { TurnOrder(); });

    cells->axis = kind.axis;
    cells->lanes = kind.lanes;
    cells->spacing = kind.spacing;
    cells->SetCells<UnitCell>(kind.cell, [this](UnitCell& cell) {
        auto& button = *cell.Object().Get<Button>();
        button.onClick.Subscribe(*this, [this, &cell] { onTap.Send(cell.Id()); });
        button.onLongPress.Subscribe(*this, [this, &cell] { onHold.Send(cell.Id()); });
    });
    PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts changed) {
        using enum PlayerPart;
        if (changed.Has(Characters) || changed.Has(Zurs) || changed.Has(Weapons) || changed.Has(Squads))
            Refresh();
    });
    Refresh();
}

void UnitList::Refresh()
{
    auto rows = source(*filter, *sort);
    ids.clear();
    for (auto const& row : rows)
        ids.push_back(row.id);
    nothing->SetActive(rows.empty());
    cells->SetRows(std::move(rows));
    sortButton->SetText(std::string(sort->Labels()[size_t(sort->index)]));
    IconOf(*orderButton).SetSprite(Sprite::Load(ContentPath(sort->IsAscending() ? "icons/up.png" : "icons/down.png")));
    IconOf(*filterButton).SetColor(ParseColor(filter->IsChanged() ? "lamp" : "sand").value());
}

void UnitList::ShowFromStart()
{
    Refresh();
    cells->ScrollTo(0);
}

Task<> UnitList::ChooseSort()
{
    auto const answer = co_await DialogManager::Open<SortWindow>(sort);
    if (answer == WindowResult::Ok)
        ShowFromStart();
}

Task<> UnitList::ChooseFilter()
{
    auto const answer = co_await DialogManager::Open<FilterWindow>(filter);
    if (answer == WindowResult::Ok)
        ShowFromStart();
}

void UnitList::TurnOrder()
{
    sort->sortOrderType = sort->IsAscending() ? CommonSortOrderType::Descending : CommonSortOrderType::Ascending;
    sort->Save();
    ShowFromStart();
}

}
