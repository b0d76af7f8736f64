#pragma once

#include "app/scene/SceneArgument.h"
#include "app/sound/Sounds.h"

namespace ziz {

/// The skills of a pilot or of a ZUR; the other id is 0.
struct SkillReinforcementSceneArgument : SceneArgumentOf<Scenes::Hunger_SkillReinforcement>
{
    SkillReinforcementSceneArgument() { bgmMasterId = Sounds::Bgm_Home; }

    int64_t characterId = 0;
    int64_t zurId = 0;
};

}
