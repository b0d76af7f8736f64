// The stick under the thumb that moves the led unit, for those who look from behind it and want one.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/ui/RectTransform.h"

namespace ziz::Battle {

class StickView : public HudView
{
private:
    void OnShow() override { ring->SetActive(false); }
    void OnUpdate() override;

    Ref<RectTransform> ring, knob;

    FIELDS(StickView, ring, knob)
};

}
