// A battle that is seen: the player's squad, the enemies and the cameras on the ground of its stage.
#pragma once

#include "battle/BattleContext.h"

namespace ziz::Battle {

/// Where its ground is described: "stage_desert" is the stage desert.
std::filesystem::path StageFile(Master::BattleStageRecord const& stage);

/// Adds the ground of a stage, its light and what stands around to `world`.
void AddStage(SceneObject& world, Master::BattleStageRecord const& stage);

/// From now on the battle is below `world`, with both sides and the cameras. Before it is prepared.
void PutInWorld(BattleContext& battle, SceneObject& world);

}
