// What begins anew with each day, week and month of the game.
#pragma once

#include "server/PlayerData.h"

namespace server {

/// Before anything that the player does: gives him back what he may do again today.
void BeginDays(PlayerData& player);

}
