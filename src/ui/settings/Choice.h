#pragma once

#include "platform/ui/Toggle.h"

namespace ziz {

/// One of several toggles that stand beside each other. A single one is a check: 0 while it is on, else 1.
class Choice : public Component
{
public:
    /// Tells nobody.
    void Show(int index);

    Event<int> onChoose;

private:
    void OnWake() override;

    std::vector<Ref<Toggle>> toggles;

    FIELDS(Choice, toggles)
};

}
