// From where battles are seen, and how its sticks answer.
#pragma once

#include "ui/ZizSlider.h"
#include "ui/settings/Choice.h"

namespace ziz {

/// Kept at once. A battle that runs takes them over.
class CameraSettings : public Component
{
private:
    void OnWake() override;
    void OnEnable() override { Show(); }
    void Show();
    void Reset();

    std::vector<Ref<Choice>> switches;    ///< from behind, by itself, with sticks, upside down
    std::vector<Ref<ZizSlider>> sliders;  ///< aside, height, distance, turning, dead zone; of the look stick its speed and dead zone
    Ref<Button> resetToDefault;

    FIELDS(CameraSettings, switches, sliders, resetToDefault)
};

}
