// Whom a camera shows beside the unit that it follows.
#pragma once

#include <glm/vec3.hpp>

#include <vector>

namespace ziz::Battle {

class BattleContext;
class PlayerUnit;

/// Where those are whom its skill or weapons aim at; else whom it fights.
std::vector<glm::vec3> TargetPlaces(BattleContext const& battle, PlayerUnit const& unit);

}
