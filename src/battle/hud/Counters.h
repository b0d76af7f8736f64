// How the battle stands: the time that is left.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/ui/Text.h"

namespace ziz::Battle {

class Counters : public HudView
{
public:
    void ShowTime(std::optional<float> seconds) override;

private:
    void OnShow() override;

    Ref<SceneObject> time;
    Ref<Text> timeCountDownFrame;

    FIELDS(Counters, time, timeCountDownFrame)
};

}
