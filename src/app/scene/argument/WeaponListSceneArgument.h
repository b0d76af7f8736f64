#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

struct WeaponListSceneArgument : SceneArgumentOf<Scenes::Hunger_WeaponList>
{
    std::optional<Scenes> prevScene;
    int64_t zurId = -1;  ///< whose weapon is chosen; none: only to look
    int zurWeaponKind = -1;
    int64_t weaponId = -1;
    std::function<void()> loadSceneCallback;
    std::function<void(bool isChanged)> unloadSceneCallback;
};

}
