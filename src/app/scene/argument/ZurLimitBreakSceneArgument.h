#pragma once

#include "app/scene/SceneArgument.h"
#include "app/sound/Sounds.h"

namespace ziz {

struct ZurLimitBreakSceneArgument : SceneArgumentOf<Scenes::Hunger_ZurLimitBreak>
{
    ZurLimitBreakSceneArgument() { bgmMasterId = Sounds::Bgm_Home; }

    int64_t zurId = 0;
};

}
