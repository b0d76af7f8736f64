#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

struct RecycleZURSceneArgument : SceneArgumentOf<Scenes::RecycleZUR>
{
    std::optional<Scenes> fromScene;
    std::function<void()> onPrepareCallback;
    std::function<void(bool isChanged)> onLeaveCallback;
};

}
