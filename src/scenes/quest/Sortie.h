// From a stage to its map or its battle.
#pragma once

#include "data/quest/RepeatPlay.h"
#include "scenes/quest/SortieStage.h"

namespace ziz {

/// Ends where something keeps the player here, which he is told, or on his way out; of a stage that is only a story, after it.
/// `repeat` is how often the squads have gone there by themselves.
Task<> SortieTo(SortieStage stage, RepeatPlay repeat = {});

}
