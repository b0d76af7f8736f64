#pragma once

#include "data/runtime/ItemContainer.h"

namespace data::rt {

/// How many of such a thing the player has now; pilots, machines and weapons of any stage and level.
int64_t OwnedNumber(ItemContainer const& thing);

}
