#pragma once

#include "api/AccountRecords.h"
#include "server/Game.h"

namespace server {

/// Gives an account to another device: it gets a new password, and the former one's sessions end.
USER_TRANSFER_RES HandOver(Game& game, int64_t player);

/// What the new owner is shown before.
TakeoverPlayerInfo Preview(Game& game, int64_t player);

std::string DateText(int64_t unixSeconds);

}
