#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

/// The unit that the player lends.
struct MyPagePreviewSceneArgument : SceneArgumentOf<Scenes::Mypage_MyPagePreview>
{
    std::function<void()> loadSceneCallback;
    std::function<void()> unloadSceneCallback;
};

}
