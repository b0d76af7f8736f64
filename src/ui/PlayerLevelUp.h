// The player's new level after a battle, for the screen that he comes to.
#pragma once

#include "platform/Task.h"

namespace ziz {

/// In the last battle.
bool HasPlayerLevelledUp();

/// Ends at once without a new level, else with a touch or by itself. A new level is shown once.
Task<> ShowPlayerLevelUp();

}
