#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

/// A ZUR's profile.
struct ZurDetailSceneArgument : SceneArgumentOf<Scenes::ZurDetail>
{
    std::optional<Scenes> fromScene;
    std::function<void()> onPrepareCallback;
    std::function<void()> onLeaveCallback;
    int masterZurId = -1;
    bool fromDictionary = false;
};

}
