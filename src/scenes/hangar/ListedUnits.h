// The player's units as the hangar's lists show them: what passes the filter and the test, sorted.
#pragma once

#include "data/local/UserFilterData.h"
#include "data/local/UserSortData.h"
#include "data/runtime/Zur.h"
#include "scenes/hangar/UnitCell.h"

namespace ziz {

/// What the player has set.
struct ListSetting
{
    LocalData::FilterData const& filter;
    LocalData::SortData const& sort;
    int display = 0;
};

/// For whom one is chosen.
struct ListAim
{
    int64_t chosen = 0;                              ///< what is about to be replaced: it comes first
    bool isForSquad = false;                         ///< the one that is edited; the cards tell who serves in it
    int eventId = 0;                                 ///< whose favourites are marked
    std::function<bool(int64_t id)> isBarred = {};   ///< by the quest that the squad is made for
};

template <class Unit>
using UnitTest = std::function<bool(Unit const&)>;

std::vector<ListedUnit> ListedPilots(ListSetting const& setting, ListAim const& aim = {}, UnitTest<data::rt::Character> const& test = {});
std::vector<ListedUnit> ListedZurs(ListSetting const& setting, ListAim const& aim = {});
std::vector<ListedUnit> ListedWeapons(ListSetting const& setting, ListAim const& aim, UnitTest<data::rt::Weapon> const& test);

}
