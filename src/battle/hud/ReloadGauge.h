// How far the led unit has reloaded, at its window.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/ui/Image.h"

namespace ziz::Battle {

class ReloadGauge : public HudView
{
private:
    void OnLateUpdate() override;

    Ref<SceneObject> gauge;
    std::vector<Ref<Image>> segments;

    FIELDS(ReloadGauge, gauge, segments)
};

}
