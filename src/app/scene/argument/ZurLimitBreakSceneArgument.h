#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

struct ZurLimitBreakSceneArgument : SceneArgumentOf<Scenes::Hunger_ZurLimitBreak>
{
    int64_t zurId = 0;
};

}
