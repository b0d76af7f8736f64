// The windows with which a player takes his data to another device by a code: two where he comes from, two where he goes.
#pragma once

#include "app/window/GeneralWindow.h"
#include "platform/ui/InputField.h"

namespace ziz {

/// Has a code issued at each press, and lets him copy it and his id.
class TransferCodeWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "account/TransferCode";

    void Prepare();

private:
    void ShowCode(std::string code);
    Task<> GetTransferCode();

    Ref<Button> getCodeButton, playerIdCopyButton, codeCopyButton;
    Ref<Text> userIdText, transferCodeText, codePlaceHolderText;

    FIELDS(TransferCodeWindow, getCodeButton, playerIdCopyButton, codeCopyButton, userIdText, transferCodeText, codePlaceHolderText)
};

/// How it is done.
class TransferNotesWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "account/TransferNotes";
};

class TransferInputWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "account/TransferInput";

    struct ResultData
    {
        std::string playerId, code;
    };
    ResultData result;

    void Prepare();

protected:
    void OnPressed(WindowResult code) override;

private:
    void ShowMissing();

    Ref<InputField> playerIdInputField, codeInputField;
    Ref<Text> playerIdMissing, codeMissing;
    Ref<SceneObject> playerIdDone, codeDone;
    Ref<Button> okButton;

    FIELDS(TransferInputWindow, playerIdInputField, codeInputField, playerIdMissing, codeMissing, playerIdDone, codeDone, okButton)
};

/// Whose data it is. Only Ok takes it over.
class AccountConfirmWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "account/Confirm";

    void Prepare(std::string playerName, int playerLevel);

private:
    Ref<Text> playerNameText, playerLevelText;

    FIELDS(AccountConfirmWindow, playerNameText, playerLevelText)
};

}
