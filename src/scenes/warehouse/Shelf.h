// The shelves of the warehouse: what lies on each of them, and in which order.
#pragma once

#include "data/local/UserSortData.h"
#include "data/runtime/WarehouseRules.h"

namespace ziz {

using OwnedItem = std::shared_ptr<data::rt::Item>;

/// In the order of the tabs.
enum class Shelf { Items, PilotFragments, ZurFragments };

/// Also what nobody gets to see there.
std::vector<OwnedItem> ItemsOn(Shelf shelf);

/// Whether its tab is marked. What rerolls a ZUR's properties lies with the fragments, but is told of with the items.
bool HasNews(Shelf shelf);

/// What never expires comes behind what does, whichever way the player turns the list.
void Sort(std::vector<OwnedItem>& items, LocalData::SortData const& sort);

}
