#pragma once

#include "api/LinkRecords.h"
#include "app/window/GeneralWindow.h"

namespace ziz {

/// A service in the window below: what can be done there, or that it is done.
class AccountRow : public Component
{
public:
    void Show(std::string what, bool isLinked);
    Button& GetButton() const { return *Object().Get<Button>(); }

private:
    Ref<Text> offer;
    Ref<SceneObject> next, linked;

    FIELDS(AccountRow, offer, next, linked)
};

/// The services to whose accounts the player's data can belong: to link it, or at the title to have it back.
class UserAccountLinkWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "account/Link";

    enum class ViewType { Title, Setting };

    void Prepare(ViewType type);

private:
    Ref<Text> title, descriptionText, noteText;
    Ref<AccountRow> googleButton, twitterButton;

    FIELDS(UserAccountLinkWindow, title, descriptionText, noteText, googleButton, twitterButton)
};

}
