// The player's data goes with him: to an account of another service, and from there or by a code to another device.
// All of this goes on when the window in which it was begun has closed.
#pragma once

#include "api/LinkRecords.h"
#include "api/Result.h"
#include "platform/Event.h"
#include "platform/Task.h"

namespace ziz {

/// Whether this version of the program still may, as far as the title knows. The player hears why not once he wants to play.
Task<bool> MayPlay();

/// Hears of each link and each take-over by another service's account whether it succeeded.
inline Event<bool> onAccountLink;
/// Hears of each take-over by a code that is done.
inline Event<> onTransferFinish;

/// Warns of what that means, signs in, and tells how it ended.
Task<> LinkAccount(SnsKind service);

/// Signs in, shows whose data that is, and begins anew at the title as that player.
Task<> TransferLinkedAccount(SnsKind service);

/// The same by a player's id and the code that he had issued on his other device.
Task<> TransferAccount();

/// Signs in and takes that player over in one go. Who calls it tells what came of it.
Task<Result> LoginBy(SnsKind service);

}
