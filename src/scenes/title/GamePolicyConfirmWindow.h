// Asks the player to accept the terms of service and the privacy policy.
#pragma once

#include "app/window/MessageWindow.h"

namespace ziz {

class GamePolicyConfirmWindow : public MessageWindow
{
public:
    /// `isChanged` if he accepted earlier ones.
    void Prepare(bool isChanged);
};

}
