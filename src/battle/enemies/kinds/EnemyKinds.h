// Which class fights for which type of enemy.
#pragma once

#include "battle/enemies/EnemyBase.h"

namespace Modules {
struct Cue;
}

namespace ziz::Battle {

/// Fails for types that have no class.
std::unique_ptr<EnemyBase> MakeEnemy(EnemyManager& side, EnemyStats const& stats);

/// What is heard when it comes.
Modules::Cue CryOf(EnemyStats const& stats);

}
