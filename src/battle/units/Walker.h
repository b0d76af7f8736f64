// Where a unit stands, and how it gets elsewhere: around what is in its way, and through no one.
#pragma once

#include "platform/world/NavigationAgent.h"

namespace ziz::Battle {

class Walker
{
public:
    Walker(glm::vec3 position, glm::vec3 forward) : position(position), forward(forward) {}

    glm::vec3 position;              ///< its height is 0 unless it flies
    glm::vec3 forward;               ///< 1 long, along the ground

    std::optional<glm::vec3> destination;
    float speed = 0, acceleration = 0;
    float turning = 0;               ///< degrees in a second

    /// Others make way for it, and it for them. They have pushed it since its last step.
    void MakeWay(NavigationAgent const& agent);
    /// Turns to where it goes, unless it looks elsewhere.
    void Step(float seconds, bool isLooking);
    /// At once, but no further than one can walk.
    void Push(glm::vec3 way);
    void Stop();
    void LookAt(glm::vec3 point);
    void TurnTo(glm::vec3 way, float seconds);

    bool IsNear(glm::vec3 point, float within) const;
    glm::vec3 Velocity() const { return velocity; }

private:
    glm::vec3 WantedVelocity(float seconds) const;

    glm::vec3 velocity{0};
};

}
