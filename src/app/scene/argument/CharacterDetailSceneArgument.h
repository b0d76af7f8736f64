#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

/// A pilot's profile.
struct CharacterDetailSceneArgument : SceneArgumentOf<Scenes::CharacterDetail>
{
    std::optional<Scenes> fromScene;
    std::function<void()> onPrepareCallback;
    std::function<void()> onLeaveCallback;
    int masterCharacterId = -1;
};

}
