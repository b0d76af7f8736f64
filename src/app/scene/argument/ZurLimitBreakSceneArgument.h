#pragma once

#include "app/scene/SceneArgument.h"
#include "data/runtime/Views.h"

namespace ziz {

struct ZurLimitBreakSceneArgument : SceneArgumentOf<Scenes::Hunger_ZurLimitBreak>
{
    std::optional<Scenes> fromScene;
    std::shared_ptr<data::rt::ZUR> zurCache;
    std::function<void()> loadSceneCallback;
    std::function<void(bool isChanged)> unloadSceneCallback;
};

}
