#include "scenes/warehouse/WarehouseScene.h"

#include "api/Api.h"
#include "api/ItemApi.h"
#include "app/scene/argument/RecycleSceneArgument.h"
#include "app/scene/argument/RecycleZURSceneArgument.h"
#include "data/runtime/ListFilter.h"
#include "data/runtime/PlayerChanges.h"
#include "data/tracking/EngagementManager.h"
#include "scenes/growth/FragmentWindows.h"
#include "scenes/warehouse/ItemUse.h"
#include "scenes/warehouse/Shelf.h"

namespace ziz {

CONTENT_COMPONENT(WarehouseView)

namespace {

void ClearNewMarks(std::vector<OwnedItem> const& items)
{
    std::vector<ITEM_UPDATE> seen;
    for (auto const& item : items)
        for (auto const id : item->NewRecords())
            seen.push_back({id, false});
    if (!seen.empty())
        Api<ItemApi>().ItemUpdate(std::move(seen)).Forget();
}

void TrackShelf(Shelf shelf)
{
    auto& tracking = Tracking::EngagementManager::Instance();
    if (shelf == Shelf::PilotFragments)
        tracking.Track("[Display]warehouse_character_piece");
    if (shelf == Shelf::ZurFragments)
        tracking.Track("[Display]warehouse_zur_piece");
}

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

    kinds->Initialize(int(Shelf::Items), [this](int chosen, int previous) {
        if (previous != TabToggleController::None)
            ClearNewMarks(ItemsOn(Shelf(previous)));
        TrackShelf(Shelf(chosen));
        listBar->Use(Shelf(chosen) == Shelf::Items ? "WarehouseStandard" : "Warehouse", "Warehouse");
        ShowFromStart();
    });
}

void WarehouseView::Refresh()
{
    for (auto const shelf : {Shelf::Items, Shelf::PilotFragments, Shelf::ZurFragments})
        kinds->SetBadge(int(shelf), HasNews(shelf) ? "!" : "");
    auto shown = ItemsOn(Shelf(kinds->Current()));
    std::erase_if(shown, [&](auto const& item) { return !IsShown(*item) || !data::rt::Passes(listBar->Filter(), *item); });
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
    ClearNewMarks({item});
    co_await UseItem(std::move(item));
    Refresh();
}

void WarehouseView::Leave()
{
    ClearNewMarks(ItemsOn(Shelf(kinds->Current())));
}

Task<> WarehouseScene::Prepare(bool)
{
    view = LoadTemplate<WarehouseView>("warehouse/Warehouse", Object());
    view->Open();
    co_return;
}

}
