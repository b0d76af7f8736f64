// The player's units as cards: what passes the filter and the test, sorted. What he is about to replace comes first.
#pragma once

#include "data/runtime/Zur.h"
#include "scenes/hangar/UnitList.h"

namespace ziz {

std::vector<ListedUnit> ListedPilots(LocalData::FilterData const& filter, LocalData::SortData const& sort, int64_t chosen,
                                     std::function<bool(data::rt::Character const&)> const& test = {});
std::vector<ListedUnit> ListedZurs(LocalData::FilterData const& filter, LocalData::SortData const& sort, int64_t chosen);
std::vector<ListedUnit> ListedWeapons(LocalData::FilterData const& filter, LocalData::SortData const& sort, int64_t chosen,
                                      std::function<bool(data::rt::Weapon const&)> const& test);

}
