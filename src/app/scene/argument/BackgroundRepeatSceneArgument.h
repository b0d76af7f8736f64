#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

struct BackgroundRepeatSceneArgument : SceneArgumentOf<Scenes::BackgroundRepeat>
{
    BackgroundRepeatSceneArgument() { displayLetterBox = false; }

    std::optional<Scenes> fromScene;
    std::function<void()> onLeaveCallback;
};

}
