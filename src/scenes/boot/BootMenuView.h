#pragma once

#include "platform/ui/Dropdown.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Toggle.h"

namespace ziz {

/// For developers, before the splash: who plays on which game server, and what one behind a password needs. `./play --boot-menu` shows it.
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
    /// False after the developer has been told what is wrong with the address.
    bool ConnectToServer();
    void UseItsAccounts();
    void SaveDevelopSettings();
    void PrepareResolution();
    void SetResolutionText(int dpi);
    static void OnLocalNortify();

    Ref<Text> version;
    Ref<Dropdown> accountDropdown;
    Ref<Button> selectedUserRemoveButton, allUserRemoveButton, notifyButton, startButton;
    Ref<Toggle> customServerToggle, basicAuthToggle;
    Ref<Toggle> apiCryptToggle;          ///< contents of requests are enciphered
    Ref<Toggle> tutorialSkipToggle;      ///< newcomers aren't taught
    Ref<Toggle> battleDevelopToggle;     ///< no stories in battle
    Ref<Toggle> storyDictionaryOpen, translatedFlag;
    Ref<Dropdown> ActiveDPI;             ///< when the world is drawn coarser
    Ref<InputField> TargetDPI;
    Ref<Text> nativeDPIText, resolutionText;
    Ref<Button> cacheDeleteButton;
    Ref<InputField> serverCustomApi, basicAuthName, basicAuthPasswd;
    std::vector<std::string> uuids;  ///< of the accounts behind the first entry

    FIELDS(BootMenuView, version, accountDropdown, selectedUserRemoveButton, allUserRemoveButton, customServerToggle, serverCustomApi,
           basicAuthToggle, apiCryptToggle, tutorialSkipToggle, battleDevelopToggle, storyDictionaryOpen, translatedFlag, ActiveDPI,
           TargetDPI, nativeDPIText, resolutionText, cacheDeleteButton, basicAuthName, basicAuthPasswd, notifyButton, startButton)
};

}
