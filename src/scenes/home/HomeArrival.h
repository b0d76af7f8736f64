// What comes before home.
#pragma once

#include "platform/Task.h"

namespace ziz {

/// The day's login bonus, or a quest that is being repeated in the background. True if the player is on his way there instead.
Task<bool> GoesElsewhereFirst();

/// False hands login bonuses over without a word.
inline bool presentsLoginBonuses = true;

}
