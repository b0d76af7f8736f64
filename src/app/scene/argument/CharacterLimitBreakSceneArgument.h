#pragma once

#include "app/scene/SceneArgument.h"
#include "data/runtime/Views.h"

namespace ziz {

struct CharacterLimitBreakSceneArgument : SceneArgumentOf<Scenes::Hunger_CharacterLimitBreak>
{
    std::optional<Scenes> fromScene;
    std::shared_ptr<data::rt::Character> characterCache;
    std::function<void()> loadSceneCallback;
    std::function<void(bool isChanged)> unloadSceneCallback;
};

}
