// What a battle brought, one picture for each thing.
#pragma once

#include "data/quest/BattleResultData.h"

namespace ziz {

struct Prize
{
    data::rt::ItemContainer item;
    bool isNewPilot = false;
    int eventBonus = 0;  ///< percent that the squad has added to an event's points
};

/// A pilot whom the player had already came as an item. A run in the background shows equal things together.
std::vector<Prize> PrizesOf(data::rt::BattleResultData const& result, bool isRepeat);

}
