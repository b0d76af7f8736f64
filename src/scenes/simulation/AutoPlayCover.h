// Covers the screen while the squads march and fight by themselves: a touch stops that.
#pragma once

#include "platform/ui/Button.h"

namespace ziz {

/// `simulation/AutoPlay` is its look.
class AutoPlayCover : public Component
{
public:
    static bool IsOn();
    void Set(bool isOn);
    /// It goes on from the screen before.
    void Continue();

    /// The player stopped it.
    Event<> onStopped;

private:
    void OnWake() override;

    FIELDS(AutoPlayCover)
};

}
