#include "scenes/account/AccountDeleteWindow.h"

namespace ziz {

void AccountDeleteWindow::Prepare()
{
    for (auto const& toggle : toggles)
    {
        toggle->SetIsOnWithoutNotify(false);
        toggle->onValueChanged.Subscribe(*this, [this](bool) { OnToggleValueChanged(); });
    }
    OnToggleValueChanged();
}

void AccountDeleteWindow::OnToggleValueChanged()
{
    okButton->SetInteractable(!toggles.empty() && std::ranges::all_of(toggles, [](auto const& toggle) { return toggle->IsOn(); }));
}

}
