// How pilots and players grow with what they do.
#pragma once

#include "server/PlayerData.h"

namespace server {

int LevelOf(UserCharacter const& pilot);

/// Not beyond the highest level of his limit-break stage. Gives the missions their due.
void AddExp(PlayerData& player, UserCharacter& pilot, int exp);

/// A new level brings more stamina, and all of it at once.
void AddPlayerExp(PlayerData& player, int exp);

}
