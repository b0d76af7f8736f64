#pragma once

#include "platform/Task.h"
#include "platform/ui/Button.h"

namespace ziz {

/// The ways by which the player's data goes with him to another device, and its end.
class AccountPage : public Component
{
private:
    void OnWake() override;
    Task<> DeleteAccount();

    Ref<Button> userAccountLinkButton, transferNotesButton, transferCodeButton, deleteButton;

    FIELDS(AccountPage, userAccountLinkButton, transferNotesButton, transferCodeButton, deleteButton)
};

}
