#pragma once

#include "data/quest/SimulationMap.h"

namespace data::rt {

/// Whether a won quest earns this star. Null asks nothing. `map` is null for a quest without one.
bool CheckEvaluation(Master::QuestAchivementRecord const* goal, SimulationMap const* map, bool areAllEnemiesGone);

}
