// Where signs float that belong to a fighter.
#pragma once

#include "battle/Fighters.h"

namespace ziz::Battle {

inline glm::vec3 OverHead(IDamageApplicable const& fighter) { return fighter.Position() + glm::vec3(0, 20, 0); }

}
