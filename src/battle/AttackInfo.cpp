#include "battle/AttackInfo.h"

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

namespace ziz::Battle {

namespace {

/// Clockwise from forward, from 0 to 360.
float Heading(glm::vec3 direction)
{
    float const degrees = glm::degrees(std::atan2(direction.x, direction.z));
    return degrees < 0 ? degrees + 360 : degrees;
}

}

float CalcAngle(glm::vec3 position, glm::vec3 forward, glm::vec3 target)
{
    glm::vec3 const way(target.x - position.x, 0, target.z - position.z);
    float const lengths = glm::length(forward) * glm::length(way);
    if (lengths < 1e-15f)
        return 0;

    float const angle = glm::degrees(std::acos(std::clamp(glm::dot(forward, way) / lengths, -1.0f, 1.0f)));
    return forward.z * way.x - forward.x * way.z < 0 ? 360 - angle : angle;
}

bool IsFrontal(glm::vec3 attackPosition, IDamageApplicable const& target, float shieldAngle)
{
    float difference = Heading(target.Position() - attackPosition) - Heading(target.Forward());
    if (difference < 0)
        difference += 360;
    return std::abs(difference - 180) < shieldAngle;
}

}
