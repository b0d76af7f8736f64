// How the units of a squad stand to each other.
#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

namespace ziz::Battle {

/// From the leader to a follower's place (1 to 3), if so many units are there: a diamond, a triangle or a pair.
/// `size` is the diamond's, from front to back and from side to side.
glm::vec3 FormationOffset(size_t units, int place, glm::vec2 size, glm::vec3 forward);

}
