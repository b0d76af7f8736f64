// The stories that belong to a quest's map.
#pragma once

#include "app/scene/PlayStory.h"
#include "master/map/SimulationMap.h"

namespace ziz {

/// Plays all that are due, one after another, over the screen `shown`. `param1` is a square or a group, for conditions that ask for one.
Task<> PlayMapStories(Scenes shown, SimulationAdvCondition condition, int param1 = 0);

}
