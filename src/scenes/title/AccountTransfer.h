// Another device's player comes to this one, by his id and a code that he had issued there.
#pragma once

#include "app/window/GeneralWindow.h"
#include "platform/ui/InputField.h"

namespace ziz {

class TransferInputWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "title/TransferInput";

    struct ResultData
    {
        std::string playerId, code;
    };
    ResultData result;

protected:
    void OnPressed(WindowResult code) override;

private:
    void OnUpdate() override;

    Ref<InputField> playerIdInputField, codeInputField;
    Ref<Button> okButton;

    FIELDS(TransferInputWindow, playerIdInputField, codeInputField, okButton)
};

/// Asks for both, shows whose they are, and begins anew at the title as that player.
Task<> TransferAccount();

}
