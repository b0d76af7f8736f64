#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

ENUM(MyPageCharacterKind, PlayerIcon, Secretary, Max)

/// Chooses the player's picture or his secretary.
struct MyPageCharacterListSceneArgument : SceneArgumentOf<Scenes::Mypage_MyPageCharacterList>
{
    MyPageCharacterKind kind{};
    std::function<void()> loadSceneCallback;
    std::function<void(bool isChanged)> unloadSceneCallback;
};

}
