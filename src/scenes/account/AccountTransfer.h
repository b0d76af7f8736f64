// The player's data goes with him: to an account of another service, and from there or by a code to another device.
// All of this goes on when the window in which it was begun has closed.
#pragma once

#include "api/LinkRecords.h"
#include "platform/Task.h"

namespace ziz {

/// Whether this version of the program still may. The player hears why not.
Task<bool> MayPlay();

/// Warns of what that means, signs in, and tells how it ended.
Task<> LinkAccount(SnsKind service);

/// Signs in, shows whose data that is, and begins anew at the title as that player.
Task<> TransferLinkedAccount(SnsKind service);

/// The same by a player's id and the code that he had issued on his other device.
Task<> TransferAccount();

}
