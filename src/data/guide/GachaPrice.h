// What the next draw of a gacha costs, and whether the player can pay it.
#pragma once

#include "data/runtime/GachaData.h"
#include "data/runtime/ItemContainer.h"

namespace data::rt {

struct GachaPrice
{
    int64_t cost = 0;
    int64_t held = 0;   ///< what the player has of that
    ItemContainer unit; ///< what pays: a ticket, ingots or points; of type None for a free draw

    bool IsTicket() const { return unit.itemType == ItemContainerType::Item; }
    bool CanPay() const { return held >= cost; }
};

/// Tickets go before ingots where there are enough of them for all draws.
GachaPrice PriceOf(Gacha const& gacha, int draws);

/// How many units the player may draw at once: one, ten, or either.
std::vector<int> DrawCounts(Master::GachaRecord const& gacha, int ticketForTen);

}
