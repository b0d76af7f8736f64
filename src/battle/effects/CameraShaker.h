// Heavy blows shake the view from above.
#pragma once

#include "battle/effects/BattleCamera.h"

namespace ziz::Battle {

class CameraShaker
{
public:
    void Start(CameraShake const& wanted);
    /// How far the camera is off its place now: strongly at first, and then less and less.
    glm::vec3 Step(float seconds);

private:
    CameraShake shake;
    float elapsed = 0;
};

}
