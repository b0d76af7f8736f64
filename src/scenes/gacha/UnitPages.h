#pragma once

#include "app/scene/argument/UnitPage.h"
#include "data/runtime/ItemContainer.h"

namespace ziz {

/// A unit that can be drawn or exchanged, as it can become. From its page, the player can step to the `others` of its kind.
void OpenUnitPage(data::rt::ItemContainer const& unit, std::vector<int> others, UnitDisplayType display);

}
