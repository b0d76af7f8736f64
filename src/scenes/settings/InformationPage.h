#pragma once

#include "app/window/GeneralWindow.h"
#include "ui/settings/Choice.h"

namespace ziz {

/// What the operator has to say, and whether the player's times may be seen by others.
class InformationPage : public Component
{
private:
    void OnWake() override;
    void OnEnable() override;
    Task<> SetTimeAttack(int chosen);

    Ref<Button> supportButton, diaButton, policyButton, privacyPolicyButton, siteButton, twitterButton, licenseButton;
    Ref<Choice> timeAttack;

    FIELDS(InformationPage, supportButton, diaButton, policyButton, privacyPolicyButton, siteButton, twitterButton, licenseButton, timeAttack)
};

/// How many of the player's ingots were paid for.
class IngotsWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "settings/Ingots";

    void Prepare();

private:
    Ref<Text> diaFreeText, diaPaidText, diaSumText;

    FIELDS(IngotsWindow, diaFreeText, diaPaidText, diaSumText)
};

}
