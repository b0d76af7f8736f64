// How much is drawn, and how often.
#pragma once

#include "ui/settings/Choice.h"

namespace ziz {

/// Kept at once; the next battle begins with it.
class GraphicsSettings : public Component
{
private:
    void OnWake() override;
    void OnEnable() override;

    Ref<Choice> quality, smoothness, effects;

    FIELDS(GraphicsSettings, quality, smoothness, effects)
};

}
