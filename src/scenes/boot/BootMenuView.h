#pragma once

#include "platform/ui/Dropdown.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Toggle.h"

namespace ziz {

/// For developers, before the splash: who plays, and what a server behind a password needs. `./play --boot-menu` shows it.
class BootMenuView : public Component
{
public:
    /// Ends with the start button.
    Task<> Choose();

private:
    void OnWake() override;
    void InitAccountDropdown();
    void OnAccountValueChange(int value);
    Task<> OnSelectedUserRemove();
    Task<> OnAllUserRemove();
    Task<> DeleteDownloads();
    void SaveDevelopSettings();
    static void OnLocalNortify();

    Ref<Text> version;
    Ref<Dropdown> accountDropdown;
    Ref<Button> selectedUserRemoveButton, allUserRemoveButton, notifyButton, startButton;
    Ref<Toggle> basicAuthToggle;
    Ref<Toggle> tutorialSkipToggle;      ///< newcomers aren't taught
    Ref<Toggle> battleDevelopToggle;     ///< no stories in battle
    Ref<Button> cacheDeleteButton;
    Ref<InputField> basicAuthName, basicAuthPasswd;
    std::vector<std::string> uuids;  ///< of the accounts behind the first entry

    FIELDS(BootMenuView, version, accountDropdown, selectedUserRemoveButton, allUserRemoveButton, basicAuthToggle, tutorialSkipToggle,
           battleDevelopToggle, cacheDeleteButton, basicAuthName, basicAuthPasswd, notifyButton, startButton)
};

}
