// How loud everything is.
#pragma once

#include "ui/ZizSlider.h"

namespace ziz {

/// Heard at once, and kept when it goes out of sight.
class SoundSettings : public Component
{
private:
    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override { Save(); }
    void Save();

    std::vector<Ref<ZizSlider>> sliders;  ///< all, music, effects, voices
    bool hasChanged = false;

    FIELDS(SoundSettings, sliders)
};

}
