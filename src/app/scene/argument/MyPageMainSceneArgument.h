#pragma once

#include "app/scene/SceneArgument.h"
#include "data/runtime/Views.h"

namespace ziz {

/// A player's page.
struct MyPageMainSceneArgument : SceneArgumentOf<Scenes::Mypage_MyPage>
{
    std::optional<Scenes> fromScene;
    std::shared_ptr<data::rt::FollowUser> followUserData;  ///< none: the player himself
    bool search = false;                                   ///< found by searching
    std::function<void()> onPrepareCallback;
    std::function<void()> onLeaveCallback;
};

}
