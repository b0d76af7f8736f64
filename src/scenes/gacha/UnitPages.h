#pragma once

#include "app/scene/argument/UnitPage.h"
#include "data/runtime/ItemContainer.h"
#include "platform/Task.h"

namespace ziz {

/// The page of a unit that can be drawn or exchanged, as it can become.
struct UnitPageWish
{
    data::rt::ItemContainer unit;
    std::vector<int> others;         ///< of its kind, to which the player can step from there
    UnitDisplayType display{};
};

/// Ends when he comes back from it.
Task<> VisitUnitPage(UnitPageWish wish);

}
