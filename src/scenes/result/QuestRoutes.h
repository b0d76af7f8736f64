// Where the player goes on from the results of a battle, or from a quest that he has given up.
#pragma once

#include "platform/Task.h"
#include "utility/Scenes.h"

namespace ziz {

/// Back to the map, or over the last story to where the next quest is chosen. `shown` is the screen that he leaves.
Task<> RouteAfterBattle(Scenes shown);

/// To the main quest's first stages, past whatever else would follow. A quest that still runs can be taken up again.
void LeaveForFirstStages();

/// The quest is over. Home if he wants that, or if its event is over too.
void LeaveQuest(bool isToHome = false);

}
