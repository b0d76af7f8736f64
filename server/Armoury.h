// What is drawn by lot when a weapon is found: its level, its attack and its properties.
#pragma once

#include "server/PlayerData.h"

namespace server {

/// A weapon of a level between the two, or of any that it can have. Nobody owns it yet.
UserWeapon DrawWeapon(int weaponId, int lowestLevel = 0, int highestLevel = 0);
/// It is the player's now.
UserWeapon& KeepWeapon(PlayerData& player, UserWeapon drawn);
/// Both at once.
UserWeapon& FindWeapon(PlayerData& player, int weaponId, int lowestLevel, int highestLevel);

}
