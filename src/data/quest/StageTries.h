// How often hard stages can still be tried today.
#pragma once

#include "master/Enums.h"

namespace data::rt {

/// None for a stage that can be tried without end.
std::optional<int> TriesLeft(ziz::QuestType type, int stageId);

}
