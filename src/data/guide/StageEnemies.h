// Who waits in a stage, and how strong they are.
#pragma once

#include "data/user/Record.h"
#include "master/battle/Encounter.h"
#include "master/battle/Enemy.h"
#include "master/quest/StageSets.h"

namespace data::rt {

struct StageEnemy
{
    Master::EnemyRecord const* enemy = nullptr;
    int lowestLevel = 0, highestLevel = 0;  ///< 0: nobody knows
    bool isUnknown = false;                 ///< nobody has met it yet
};

/// In the order of the stage's list; fighters who look alike are the same enemy. A `level` above 0 is that of all.
std::vector<StageEnemy> EnemiesOfStage(std::vector<Master::StageEnemyRecord const*> const& listed,
                                       std::vector<Master::BattleEnemyRecord const*> const& fighting, int level = 0);

}
