#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

struct ExpeditionSceneArgument : SceneArgumentOf<Scenes::Expedition>
{
    std::optional<Scenes> fromScene;
    std::function<void()> onLeaveCallback;
};

}
