#pragma once

#include "api/AccountRecords.h"
#include "server/Game.h"

namespace server {

/// Offers an account to another device, which gets a new password if it hasn't chosen one. An answer may be lost: until
/// someone logs in with that password, the old device, the code and the sign-in still lead to the account.
USER_TRANSFER_RES HandOver(Game& game, int64_t player, std::string password = {});
/// The other device has logged in: the account is its own, and the former one's sessions end.
void FinishHandOver(Game& game, int64_t player);

/// What the new owner is shown before.
TakeoverPlayerInfo Preview(Game& game, int64_t player);

/// When it will be by the clock that the game sees.
DateTime AsDate(int64_t unixSeconds);
std::string DateText(int64_t unixSeconds);

}
