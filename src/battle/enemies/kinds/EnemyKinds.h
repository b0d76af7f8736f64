// What sets the types of enemies apart: a new one is a line of the table in the .cpp.
#pragma once

#include "battle/enemies/EnemyBase.h"

namespace ziz::Battle {

struct EnemyKind
{
    EnemyType type;
    std::unique_ptr<EnemyBase> (*make)(EnemyManager& side, EnemyStats const& stats);
    int BattleSystemParameter::*mostAtOnce;
    bool isLarge;                ///< it comes with much dust
    bool isLaser = false;        ///< it only shines at units, which are in no hurry to get away

    /// Fails for types that nobody has built.
    static EnemyKind const& Of(EnemyStats const& stats);
};

}
