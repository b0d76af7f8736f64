// What begins anew with each day, week and month of the game.
#pragma once

#include "server/PlayerData.h"

namespace server {

/// Paid for again while it runs, it lasts so much longer.
constexpr std::chrono::days SubscriptionLasts{30};

/// Before anything that the player does: gives him back what he may do again today.
void BeginDays(PlayerData& player);

}
