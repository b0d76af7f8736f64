#include "battle/SeenBattle.h"

#include "battle/effects/BattleCameras.h"
#include "battle/enemies/EnemyManager.h"
#include "battle/units/Squad.h"
#include "platform/content/ContentFile.h"
#include "platform/world/Stage.h"

namespace ziz::Battle {

std::filesystem::path StageFile(Master::BattleStageRecord const& stage)
{
    return ContentPath(fmt::format("world/stages/{}.tree", stage.background.substr(stage.background.find('_') + 1)));
}

void AddStage(SceneObject& world, Master::BattleStageRecord const& stage)
{
    world.Add<platform::Stage>().stage = StageData::Load(StageFile(stage));
}

void PutInWorld(BattleContext& battle, SceneObject& world)
{
    battle.world = world;
    battle.units = std::make_unique<Squad>(battle);
    battle.enemies = std::make_unique<EnemyManager>(battle);
    battle.camera = std::make_shared<BattleCameras>(battle);
}

}
