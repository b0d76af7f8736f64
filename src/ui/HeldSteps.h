// Buttons that change a number: one step for each touch, and more and more at once while they are held.
#pragma once

#include "platform/ui/Button.h"

namespace ziz {

struct HeldSteps
{
    float seconds = 2;  ///< until it takes `most` at once; later up to twice as many
    int most = 10;
};

/// Until the owner ends.
void ConnectSteps(Component& owner, Button& button, HeldSteps pace, std::function<void(int steps)> step);

}
