// The weapons that a squad should rather carry.
#pragma once

#include "data/quest/BestSquad.h"

namespace ziz::devkit {

struct WeaponChoice
{
    int64_t zurId = 0, weaponId = 0;
};

/// Such that no ZUR carries, for those of the squad that are better off with them. The ZUR that the player lends keeps its own.
std::vector<WeaponChoice> BetterWeapons(data::rt::Squad const& squad);

}
