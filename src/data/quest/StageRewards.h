// What a stage gives, as the player is told: when he gets it or how likely, and whether he has had it.
#pragma once

#include "data/runtime/ItemContainer.h"

namespace data::rt {

struct StageReward
{
    ItemContainer item;
    std::string when;  ///< empty for drops
    bool isReceived = false;
};

/// What he can still get comes first.
std::vector<StageReward> RewardsToShow(std::vector<ItemContainer> const& rewards, bool isCleared, bool hasAllStars);

}
