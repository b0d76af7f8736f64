#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

/// Friends whose unit can be borrowed.
struct FollowFollowerSortieSceneArgument : SceneArgumentOf<Scenes::FollowFollower_FollowFollowerSortie>
{
    std::optional<Scenes> fromScene;
    std::function<void()> onPrepareCallback;
};

}
