// A line of light from its object's parent, such as a hand, forward to the first thing in its way.
#pragma once

#include "platform/SceneObject.h"

namespace platform {

class Laser : public Component
{
public:
    float start = 0.15f;             ///< how far before the hand it begins
    float range = 50;                ///< from the hand, if nothing stands there
    float width = 1;

    /// What is 1 long, such as an effect on the object, reaches from one point to the other.
    static void Stretch(SceneObject& line, glm::vec3 from, glm::vec3 to, float width = 1);

private:
    void OnLateUpdate() override;

    FIELDS(Laser, start, range, width)
};

}
