// A dozen players who are always there: they lend their units, hold places in the rankings, and follow newcomers.
#pragma once

#include "master/event/BossRush.h"
#include "server/Game.h"

namespace server {

/// Once for each database that has none yet, if the game's tables are there.
void SettleNeighbours(Game& game);

/// What others hear of any player. Neighbours look in every few days.
DateTime LastSeen(PlayerData const& player);

/// In a boss rush they score anew in each period, as soon as somebody looks at it.
void Compete(Game& game, Master::BossrushRecord const& rush, int period);

/// Some of them follow a new player.
void Welcome(Game& game, int64_t player);

/// The player follows so many of them, some of whom follow him.
void Befriend(Game& game, int64_t player, int count);

}
