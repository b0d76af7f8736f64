#pragma once

#include "data/local/UserSortData.h"

namespace ziz {

/// What is equal stays in its order, whichever way the player turns the list.
template <class Thing, class Key>
void SortBy(LocalData::SortData const& sort, std::vector<Thing>& things, Key key)
{
    if (sort.IsAscending())
        std::ranges::stable_sort(things, std::less(), key);
    else
        std::ranges::stable_sort(things, std::greater(), key);
}

}
