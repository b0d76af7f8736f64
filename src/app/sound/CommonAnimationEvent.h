#pragma once

#include "platform/SceneObject.h"

namespace ziz {

/// Lets the animator on its object be heard: `at 0.2 PlaySE 6719`, also PlayBGM, PlayAmbience, PlayJingle, PlayVoice and StopBGM.
class CommonAnimationEvent : public Component
{
private:
    void OnWake() override;
};

}
