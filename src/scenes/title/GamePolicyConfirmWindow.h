// Asks the player to accept the terms of service and the privacy policy.
#pragma once

#include "app/window/GeneralWindow.h"

namespace ziz {

class GamePolicyConfirmWindow : public GeneralWindow
{
public:
    /// `isChanged` if he accepted earlier ones.
    void Prepare(bool isChanged);

private:
    Ref<Text> title, message;
    Ref<Button> policyButton, privacyButton;

    FIELDS(GamePolicyConfirmWindow, title, message, policyButton, privacyButton)
};

}
