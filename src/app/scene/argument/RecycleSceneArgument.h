#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

ENUM(RecycleType, Fragment, Weapon)

struct RecycleSceneArgument : SceneArgumentOf<Scenes::Recycle>
{
    std::optional<Scenes> fromScene;
    RecycleType recycleType = RecycleType::Weapon;
    std::function<void()> onPrepareCallback;
    std::function<void(bool isChanged)> onLeaveCallback;
};

}
