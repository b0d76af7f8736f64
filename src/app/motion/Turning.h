// What turns for as long as it is seen, such as the loading icon and the rays behind rewards.
#pragma once

#include "platform/SceneObject.h"

namespace ziz {

class Turning : public Component
{
public:
    float seconds = 1.2f;    ///< for a whole turn, clockwise

private:
    void OnUpdate() override;

    FIELDS(Turning, seconds)
};

}
