#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

/// Plays any story, for developers.
struct VelquinStartSceneArgument : SceneArgumentOf<Scenes::Development_VelquinStart>
{
    VelquinStartSceneArgument() { displayLetterBox = false; }

    std::optional<Scenes> fromScene;
    bool soundSuspend = true;
};

}
