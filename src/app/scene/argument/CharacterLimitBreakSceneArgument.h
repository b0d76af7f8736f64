#pragma once

#include "app/scene/SceneArgument.h"
#include "app/sound/Sounds.h"

namespace ziz {

struct CharacterLimitBreakSceneArgument : SceneArgumentOf<Scenes::Hunger_CharacterLimitBreak>
{
    CharacterLimitBreakSceneArgument() { bgmMasterId = Sounds::Bgm_Home; }

    int64_t characterId = 0;
};

}
