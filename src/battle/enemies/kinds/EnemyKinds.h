// What sets the types of enemies apart: a new one is a line of the table in the .cpp.
#pragma once

#include "battle/enemies/EnemyBase.h"
#include "framework/sound/SoundManagement.h"

namespace ziz::Battle {

struct EnemyKind
{
    EnemyType type;
    std::unique_ptr<EnemyBase> (*make)(EnemyManager& side, EnemyStats const& stats);
    bool isLarge;                ///< it comes with much dust
    Modules::Cue cry;            ///< and is heard

    /// Fails for types that nobody has built.
    static EnemyKind const& Of(EnemyStats const& stats);
};

}
