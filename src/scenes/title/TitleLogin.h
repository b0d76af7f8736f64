// What stands between the tap on the title and the first screen of the game.
#pragma once

#include "platform/Task.h"

namespace ziz {

/// False if the player stays on the title; he has been told why, or chose so.
Task<bool> LogInFromTitle();

}
