#include "scenes/warehouse/Shelf.h"

#include "data/local/SortBy.h"
#include "data/runtime/RuntimeData.h"

namespace ziz {

using data::rt::Item;

namespace {

/// In the order of the sort window's labels.
enum SortedBy { ByNumber, ByEnd, ByAmount };

int64_t KeyOf(Item const& item, int sortedBy)
{
    switch (sortedBy)
    {
    case ByEnd: return item.ExpireDate().ticks;
    case ByAmount: return item.amount();
    default: return item.itemId();
    }
}

Shelf ShelfOf(ItemKind kind)
{
    switch (kind)
    {
    case ItemKind::CharacterExceedLimit: return Shelf::PilotFragments;
    case ItemKind::Fragment:
    case ItemKind::Reroll: return Shelf::ZurFragments;
    default: return Shelf::Items;
    }
}

}

std::vector<OwnedItem> ItemsOn(Shelf shelf)
{
    std::vector<OwnedItem> found;
    for (auto const& item : RuntimeData::Instance()->itemData.GetItemAll())
        if (item->amount() > 0 && ShelfOf(item->MasterRow().itemKind) == shelf)
            found.push_back(item);
    return found;
}

bool HasNews(Shelf shelf)
{
    return std::ranges::any_of(RuntimeData::Instance()->itemData.GetItemAll(), [&](OwnedItem const& item) {
        auto const kind = item->MasterRow().itemKind;
        return IsWorthALook(*item) && (kind == ItemKind::Reroll ? Shelf::Items : ShelfOf(kind)) == shelf;
    });
}

void Sort(std::vector<OwnedItem>& items, LocalData::SortData const& sort)
{
    std::ranges::stable_sort(items, {}, [](OwnedItem const& item) { return item->itemId(); });
    SortBy(sort, items, [&](OwnedItem const& item) { return KeyOf(*item, sort.index); });
    if (sort.index == ByEnd)
        std::ranges::stable_partition(items, [](OwnedItem const& item) { return item->ExpireDate() != DateTime(); });
}

}
