#pragma once

#include "data/runtime/ItemContainer.h"
#include "data/user/GachaRecords.h"

namespace ziz {

/// A pilot or a machine that somebody got by chance, as the film and the cards show it.
struct Drawn
{
    Drawn() = default;
    explicit Drawn(data::user::UserGachaResultItem const& result);

    data::rt::ItemContainer unit;
    data::rt::ItemContainer instead;  ///< what came in place of a pilot whom the player has; else of type None
    Rarity rarity = Rarity::N;
    bool isNew = false;

    /// What the player has received.
    data::rt::ItemContainer const& Received() const { return instead.itemId > 0 ? instead : unit; }
};

std::vector<Drawn> AllDrawn(data::user::UserGachaResultData const& result);
/// N if there are none.
Rarity BestOf(std::vector<Drawn> const& drawn);

}
