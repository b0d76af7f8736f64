// Over the led unit while it reloads.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/ui/Image.h"

namespace ziz::Battle {

class ReloadGauge : public HudView
{
private:
    void OnLateUpdate() override;

    Ref<RectTransform> gauge;
    std::vector<Ref<Image>> segments;

    FIELDS(ReloadGauge, gauge, segments)
};

}
