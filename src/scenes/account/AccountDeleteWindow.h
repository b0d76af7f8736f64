#pragma once

#include "app/window/GeneralWindow.h"
#include "platform/ui/Toggle.h"

namespace ziz {

/// Stands before the end of an account: Ok can be said only when each consequence has been ticked.
class AccountDeleteWindow : public GeneralWindow
{
public:
    void Prepare();

private:
    void OnToggleValueChanged();

    std::vector<Ref<Toggle>> toggles;
    Ref<Button> okButton;

    FIELDS(AccountDeleteWindow, toggles, okButton)
};

}
