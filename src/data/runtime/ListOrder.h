// The order in which lists show the player's units.
#pragma once

#include "data/local/UserSortData.h"
#include "data/runtime/Zur.h"

namespace data::rt {

using LocalData::SortData;

/// By the key that the player chose, and then by what makes one worth more. Those that are equal in all stay as they were.
void SortUnits(std::vector<std::shared_ptr<Character>>& pilots, SortData const& sort);
void SortUnits(std::vector<std::shared_ptr<ZUR>>& zurs, SortData const& sort);
void SortUnits(std::vector<std::shared_ptr<Weapon>>& weapons, SortData const& sort);

/// What its card says of the key. None where the card shows it anyway.
std::optional<int> SortNumber(Character const& pilot, SortData const& sort);
std::optional<int> SortNumber(ZUR const& zur, SortData const& sort);

}
