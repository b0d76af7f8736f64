// Whom each effect serves, and in what it is counted.
#pragma once

#include "master/skill/SkillEnums.h"

namespace ziz::Master {

/// The effect's figure is percent; else it is hit points.
bool IsPercent(SkillParameterKind effect);

/// Says which skills, properties and enemies promise an effect that nobody reads, or too little of it to be felt.
std::vector<std::string> FindIdleEffects();

}
