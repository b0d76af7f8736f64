// The battles of a stage: whom they bring and what they yield.
#pragma once

#include "master/battle/BattleStage.h"
#include "master/battle/Encounter.h"

namespace data::rt {

struct ItemContainer;

std::vector<ziz::Master::BattleEnemyRecord const*> BattleEnemiesOf(std::vector<int> const& battleStageIds);

/// What the battles can drop. Of the same thing the first stays.
std::vector<ItemContainer> DropsOf(std::vector<int> const& battleStageIds);

}
