#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

struct CharacterLimitBreakSceneArgument : SceneArgumentOf<Scenes::Hunger_CharacterLimitBreak>
{
    int64_t characterId = 0;
};

}
