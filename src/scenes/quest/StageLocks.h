// Why stages of the main quest are still closed, in words for the player. Empty once they are open.
#pragma once

#include "master/quest/QuestStage.h"

namespace ziz {

std::string WhyClosed(Master::StageRecord const& stage);

/// All hard stages of a chapter.
std::string WhyNotHard(int chapterId);

}
