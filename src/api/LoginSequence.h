// What stands between the title screen and the game: the server's start data, and a player with all his records.
#pragma once

#include "api/AccountRecords.h"
#include "api/Result.h"
#include "platform/Task.h"

namespace ziz::LoginSequence {

/// Has no content if the server did not answer. Its `needUpdateApp` tells whether this version may play.
Task<Reply<AppInitResponseData>> FeatchInitData();

/// Logs the player in and builds his records and model anew.
Task<> UserLogin();

/// The second half of it, which needs the master data: for who is logged in already.
Task<> LoadPlayer();

}
