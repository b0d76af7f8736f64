#include "battle/units/Walker.h"

#include "battle/Regions.h"
#include "platform/world/Navigation.h"

namespace ziz::Battle {

void Walker::MakeWay(NavigationAgent const& agent)
{
    glm::vec3 const pushed = agent.NextPosition();
    position.x = pushed.x;
    position.z = pushed.z;
}

glm::vec3 Walker::WantedVelocity(float seconds) const
{
    if (!destination || seconds <= 0)
        return glm::vec3(0);
    glm::vec3 const corner = Navigation::IsClear(position, *destination) ? *destination : Navigation::FindPath(position, *destination)[1];
    float const distance = std::hypot(corner.x - position.x, corner.z - position.z);
    float const rest = std::hypot(destination->x - position.x, destination->z - position.z);
    // Slow enough at the end to stop in time
    return GroundWay(corner - position) * std::min({speed, distance / seconds, std::sqrt(1.6f * acceleration * rest)});
}

void Walker::Step(float seconds, bool isLooking)
{
    glm::vec3 const change = WantedVelocity(seconds) - velocity;
    float const most = acceleration * seconds, much = glm::length(change);
    velocity += much > most ? change * (most / much) : change;

    Push(velocity * seconds);
    if (!isLooking && glm::length(velocity) > 1)
        TurnTo(velocity, seconds);
}

void Walker::Push(glm::vec3 way)
{
    float const height = position.y;
    position = Navigation::Project(position + way, HUGE_VALF).value_or(position + way);
    position.y = height;
}

void Walker::Stop()
{
    destination.reset();
    velocity = glm::vec3(0);
}

void Walker::LookAt(glm::vec3 point)
{
    if (auto const way = GroundWay(point - position); way != glm::vec3(0))
        forward = way;
}

void Walker::TurnTo(glm::vec3 way, float seconds)
{
    way = GroundWay(way);
    if (way == glm::vec3(0))
        return;
    float const most = std::min(glm::radians(turning) * seconds, glm::pi<float>()), cosine = std::cos(most);
    if (glm::dot(forward, way) >= cosine)
    {
        forward = way;
        return;
    }
    float const sine = forward.z * way.x > forward.x * way.z ? std::sin(most) : -std::sin(most);
    forward = GroundWay({forward.x * cosine + forward.z * sine, 0, forward.z * cosine - forward.x * sine});
}

bool Walker::IsNear(glm::vec3 point, float within) const { return std::hypot(point.x - position.x, point.z - position.z) <= within; }

}
