// Brings the game's tables up to date and into memory.
#pragma once

#include "platform/Task.h"

namespace ziz {

/// Fetches the files that the server has in another version, then loads all. False if the game can't go on with what
/// is there. The server's list must be known, see AccountApi::AppInit.
Task<bool> UpdateMasterData(CancelToken token = {});

}
