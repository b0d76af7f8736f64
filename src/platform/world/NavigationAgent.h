// Walks to a destination around what stands in the way, and makes way for others.
#pragma once

#include "platform/SceneObject.h"

namespace platform {

class NavigationAgent : public Component
{
public:
    float speed = 3.5f;
    float acceleration = 8;
    float angularSpeed = 120;        ///< degrees in a second
    float radius = 0.5f;
    float stoppingDistance = 0;
    int priority = 50;               ///< 0 to 99: who has the lower number goes on, the other one makes way
    bool isStopped = false;          ///< stands still and keeps its destination
    bool movesObject = true;         ///< off: others place the object, and the agent follows `NextPosition`
    bool turnsObject = true;

    void SetDestination(glm::vec3 destination);
    std::optional<glm::vec3> const& Destination() const { return destination; }
    void ResetPath();

    bool HasPath() const { return destination.has_value(); }
    /// False if the destination can't be reached: the agent then goes as near as it can.
    bool IsPathComplete() const { return isComplete; }
    /// Along its way; 0 without one.
    float RemainingDistance() const;
    /// The points where its way bends, from where it is to the end.
    std::vector<glm::vec3> Corners() const;

    glm::vec3 Velocity() const { return velocity; }
    bool IsOnGround() const;

    /// Puts agent and object there, or to the nearest free place. False if there is none nearby.
    bool Warp(glm::vec3 position);
    /// Where the agent has come to.
    glm::vec3 NextPosition() const { return position; }

private:
    friend class Crowd;

    void OnEnable() override;
    void OnDisable() override;

    glm::vec3 position{0};
    glm::vec3 velocity{0};
    std::optional<glm::vec3> destination;
    bool isComplete = true;

    FIELDS(NavigationAgent, speed, acceleration, angularSpeed, radius, stoppingDistance, priority, movesObject, turnsObject)
};

}
