// The pages of other players, and of the units that they lend.
#pragma once

#include "scenes/friends/PlayerCell.h"

namespace ziz {

/// Above the screen `below`. What isn't there opens nothing. `mayFollow`: his page offers to follow him.
void OpenPageOf(OtherPlayer const& player, PlayerTouch part, Scenes below, bool mayFollow);

}
