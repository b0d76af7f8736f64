#pragma once

#include "app/scene/SceneArgument.h"
#include "app/sound/Sounds.h"

namespace ziz {

/// The result of the last battle.
struct ActionPartResultSceneArgument : SceneArgumentOf<Scenes::BattleResult_ActionPartResult>
{
    ActionPartResultSceneArgument() { bgmMasterId = Sounds::Bgm_BattleResult; }
};

}
