// A dozen players who are always there: they lend their units, hold places in the rankings, and follow newcomers.
#pragma once

#include "server/Game.h"

namespace server {

/// Once for each database that has none yet, if the game's tables are there. In boss rushes they compete anew in each period.
void SettleNeighbours(Game& game);

/// Some of them follow a new player.
void Welcome(Game& game, int64_t player);

/// The player follows so many of them, some of whom follow him.
void Befriend(Game& game, int64_t player, int count);

}
