#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

/// The skills of a pilot or of a ZUR; the other id is 0.
struct SkillReinforcementSceneArgument : SceneArgumentOf<Scenes::Hunger_SkillReinforcement>
{
    int64_t characterId = 0;
    int64_t zurId = 0;
};

}
