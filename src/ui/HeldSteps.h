// Buttons that change a number: one step for each touch, and faster and faster while they are held.
#pragma once

#include "platform/ui/Button.h"

namespace ziz {

struct HeldSteps
{
    float seconds = 2;  ///< until it goes on in steps of `most`
    int most = 10;
};

/// Until the owner ends.
void ConnectSteps(Component& owner, Button& button, HeldSteps pace, std::function<void(int steps)> step);

}
