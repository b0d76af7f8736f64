#include "scenes/warehouse/WarehouseScene.h"

#include "api/Api.h"
#include "api/ItemApi.h"
#include "app/scene/argument/RecycleSceneArgument.h"
#include "app/scene/argument/RecycleZURSceneArgument.h"
#include "data/local/SortBy.h"
#include "data/runtime/ListFilter.h"
#include "data/runtime/PlayerChanges.h"
#include "data/runtime/RuntimeData.h"
#include "platform/ui/Canvas.h"
#include "scenes/growth/FragmentWindows.h"
#include "scenes/warehouse/ItemUse.h"

namespace ziz {

CONTENT_COMPONENT(WarehouseView)

namespace {

/// In the order of the tabs.
enum class Shelf { Items, PilotFragments, ZurFragments };

Shelf ShelfOf(ItemKind kind)
{
    if (kind == ItemKind::CharacterExceedLimit)
        return Shelf::PilotFragments;
    return kind == ItemKind::Fragment ? Shelf::ZurFragments : Shelf::Items;
}

std::vector<OwnedItem> ItemsOn(Shelf shelf)
{
    std::vector<OwnedItem> found;
    for (auto const& item : RuntimeData::Instance()->itemData.GetItemAll())
        if (item->amount() > 0 && ShelfOf(item->MasterRow().itemKind) == shelf)
            found.push_back(item);
    return found;
}

/// In the order of the sort window's labels. What never expires comes behind what does.
int64_t KeyOf(data::rt::Item const& item, int sortedBy)
{
    auto const end = item.ExpireDate();
    switch (sortedBy)
    {
    case 1: return end == DateTime() ? std::numeric_limits<int64_t>::max() : end.ticks;
    case 2: return item.amount();
    default: return item.itemId();
    }
}

void Sort(std::vector<OwnedItem>& items, LocalData::SortData const& sort)
{
    auto const key = [&](OwnedItem const& item) { return KeyOf(*item, sort.index); };
    SortBy(sort, items, key);
}

bool IsNew(OwnedItem const& item) { return item->isNew(); }

}

void WarehouseView::Open()
{
    items->SetCells<ItemCell>("warehouse/Cell", [this](ItemCell& cell) {
        cell.onChosen.Subscribe(*this, [this](OwnedItem item) { Use(std::move(item)).EndWith(Token()).Forget(); });
    });
    listBar->onChange.Subscribe(*this, [this] { ShowFromStart(); });
    PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts changed) {
        if (changed.Has(PlayerPart::Items))
            Refresh();
    });
    recycle->onClick.Subscribe(*this, [] {
        RecycleSceneArgument argument;
        argument.recycleType = RecycleType::Fragment;
        SceneManager::OpenAbove(std::move(argument));
    });
    exchange->onClick.Subscribe(*this, [] { ExchangeFragments().Forget(); });
    zurFragmentExchange->onClick.Subscribe(*this, [] { SceneManager::OpenAbove<RecycleZURSceneArgument>(); });

    int const first = kinds->Remember("Warehouse", 0);
    kinds->Initialize(first, [this](int chosen, int) {
        listBar->Use(Shelf(chosen) == Shelf::Items ? "WarehouseStandard" : "Warehouse", "Warehouse");
        ShowFromStart();
    });
}

void WarehouseView::Refresh()
{
    for (auto const shelf : {Shelf::Items, Shelf::PilotFragments, Shelf::ZurFragments})
        kinds->SetBadge(int(shelf), std::ranges::any_of(ItemsOn(shelf), IsNew) ? "!" : "");
    auto shown = ItemsOn(Shelf(kinds->Current()));
    std::erase_if(shown, [&](auto const& item) { return !data::rt::Passes(listBar->Filter(), item->MasterRow()); });
    Sort(shown, listBar->Sort());
    nothing->SetActive(shown.empty());
    items->SetRows(std::move(shown));
}

void WarehouseView::ShowFromStart()
{
    Refresh();
    items->ScrollTo(0);
}

Task<> WarehouseView::Use(OwnedItem item)
{
    co_await UseItem(std::move(item));
    Refresh();
}

void WarehouseView::Leave()
{
    std::vector<ITEM_UPDATE> seen;
    for (auto const& item : RuntimeData::Instance()->itemData.GetItemAll())
        for (auto const id : item->NewRecords())
            seen.push_back({id, false});
    if (!seen.empty())
        Api<ItemApi>().ItemUpdate(std::move(seen)).Forget();
}

Task<> WarehouseScene::Prepare(bool)
{
    Object().GetOrAdd<Canvas>();
    view = LoadTemplate<WarehouseView>("warehouse/Warehouse", Object());
    view->Open();
    co_return;
}

}
