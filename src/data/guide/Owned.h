#pragma once

#include "data/runtime/ItemContainer.h"

namespace data::rt {

/// How many of such a thing the player has now; pilots, machines and weapons of any stage and level.
int64_t OwnedNumber(ItemContainer const& thing);
/// What the player has too little of this price; 0 if he can pay.
int64_t Shortage(ItemContainer const& price);
/// A pilot of his turns into fragments when he comes again.
bool IsOwnedPilot(ItemContainer const& thing);

}
