// What is drawn by lot when a weapon is found: its level, its attack and its properties.
#pragma once

#include "master/mecha/RandomProperty.h"
#include "server/PlayerData.h"

namespace server {

/// A new weapon of the player's, of a level between the two.
UserWeapon& FindWeapon(PlayerData& player, int weaponId, int lowestLevel, int highestLevel);

/// Three of a table, by weight; 0 where it has none.
std::array<int, 3> DrawProperties(std::vector<Master::RandomPropertyTableRecord const*> const& table);

}
