#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

/// The player's friends.
struct FollowFollowerSceneArgument : SceneArgumentOf<Scenes::FollowFollower_FollowFollower>
{
    std::optional<Scenes> fromScene;
    std::function<void()> onPrepareCallback;
    std::function<void()> onTransitionCallback;
};

}
