#include "ui/settings/Choice.h"

namespace ziz {

CONTENT_COMPONENT(Choice)

void Choice::OnWake()
{
    if (toggles.size() == 1)
        return toggles[0]->onValueChanged.Subscribe(*this, [this](bool isOn) { onChoose.Send(isOn ? 0 : 1); });

    auto& group = Object().GetOrAdd<ToggleGroup>();
    for (size_t i = 0; i < toggles.size(); ++i)
    {
        toggles[i]->group = group;
        toggles[i]->onValueChanged.Subscribe(*this, [this, i](bool isOn) {
            if (isOn)
                onChoose.Send(int(i));
        });
    }
}

void Choice::Show(int index)
{
    if (toggles.size() == 1)
        return toggles[0]->SetIsOnWithoutNotify(index == 0);
    // The others of its group go off with it.
    if (index >= 0 && index < int(toggles.size()))
        toggles[size_t(index)]->SetIsOnWithoutNotify(true);
}

}
