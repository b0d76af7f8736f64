// Over the led unit while it reloads.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/ui/Image.h"

namespace ziz::Battle {

class ReloadGauge : public HudView
{
public:
    void ShowReloadGauge(bool isShown) override;
    void SetReloadTimeRatio(float share) override;
    void Finish() override { ShowReloadGauge(false); }

private:
    void OnShow() override { ShowReloadGauge(false); }
    void OnLateUpdate() override;

    Ref<RectTransform> gauge;
    std::vector<Ref<Image>> segments;

    FIELDS(ReloadGauge, gauge, segments)
};

}
