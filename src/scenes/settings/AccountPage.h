#pragma once

#include "platform/Task.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "ui/settings/Choice.h"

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

/// A service that the account is linked with, or could be.
class AccountToggle : public Component
{
public:
    void Show(bool isLinked, std::string id);

    Ref<Choice> toggle;

private:
    Ref<SceneObject> linkObject;
    Ref<Text> linkText;

    FIELDS(AccountToggle, toggle, linkObject, linkText)
};

}
