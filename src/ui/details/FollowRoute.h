#pragma once

#include "data/guide/Routes.h"
#include "platform/Task.h"

namespace ziz {

/// Asks the player if squads would lose something or a quest is interrupted, and tells him if the shop is closed.
Task<bool> MayFollow(data::rt::Route route);
/// Leads to where a thing is to be had, and closes all windows.
void Follow(data::rt::Route const& route);

}
