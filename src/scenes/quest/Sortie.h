// From a stage to its map or its battle.
#pragma once

#include "scenes/quest/SortieStage.h"

namespace ziz {

/// Ends where something keeps the player here, which he is told, or on his way out; of a stage that is only a story, after it.
Task<> SortieTo(SortieStage stage);

}
