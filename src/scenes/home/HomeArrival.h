// What comes before home.
#pragma once

#include "api/ApiClient.h"

namespace ziz {

/// The day's login bonus, or a quest that is being repeated in the background. True if the player is on his way there instead.
Task<bool> GoesElsewhereFirst();

/// What home tells of the player's missions, friends, presents, expeditions and campaigns.
Task<> UpdateHome(unsigned flags = Usual);

/// False hands login bonuses over without a word.
inline bool presentsLoginBonuses = true;

}
