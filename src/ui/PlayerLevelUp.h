// The player's new level after a battle, for the screen that he comes to.
#pragma once

#include "platform/Task.h"

namespace ziz {

/// Ends at once without a new level, else with a touch or by itself. A new level is shown once.
Task<> ShowPlayerLevelUp();

}
