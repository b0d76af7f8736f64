#pragma once

#include "master/quest/QuestStage.h"

namespace data::rt {

/// What players call a stage of the main quest: "1-3".
std::string StageNumber(ziz::Master::StageRecord const& stage);
/// Where normal and hard ones are told apart: "1-3 ハード".
std::string StageWithDifficulty(ziz::Master::StageRecord const& stage);

}
