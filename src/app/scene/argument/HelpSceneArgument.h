#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

/// Stands over the screen that opens it.
struct HelpSceneArgument : SceneArgumentOf<Scenes::Help>
{
    int helpId = 1;
    std::function<void()> endCallback;
};

}
