// The buttons at the upper right.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/ui/Button.h"

namespace ziz::Battle {

class HudButtons : public HudView
{
private:
    void OnShow() override;

    Ref<Button> pause, quick, autoMove;
    bool isPaused = false, isQuick = false;

    FIELDS(HudButtons, pause, quick, autoMove)
};

}
