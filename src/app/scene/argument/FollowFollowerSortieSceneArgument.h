#pragma once

#include "app/scene/SceneArgument.h"
#include "data/runtime/Views.h"

namespace ziz {

/// Other players' units, to borrow one.
struct FollowFollowerSortieSceneArgument : SceneArgumentOf<Scenes::FollowFollower_FollowFollowerSortie>
{
    std::optional<Scenes> fromScene;
    std::function<void()> onPrepareCallback;
    std::function<void(std::shared_ptr<data::rt::FollowUser>)> onChosen;  ///< none: it goes into the formation below
    std::function<void()> onLeaveCallback;
};

}
