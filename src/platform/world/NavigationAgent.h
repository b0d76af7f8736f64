// Needs room on the ground: who comes too near to another makes way. Others walk, and take the object where there is room.
#pragma once

#include "platform/SceneObject.h"

namespace platform {

class NavigationAgent : public Component
{
public:
    float radius = 0.5f;
    int priority = 50;               ///< 0 to 99: who has the lower number stays, the other one makes way

    /// Where there is room for it.
    glm::vec3 NextPosition() const { return position; }

private:
    friend class Crowd;

    void OnEnable() override;
    void OnDisable() override;

    glm::vec3 position{0};

    FIELDS(NavigationAgent, radius, priority)
};

}
