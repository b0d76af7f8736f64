// What the warehouse makes of an item. The badges on the way there follow it, too.
#pragma once

#include "data/runtime/ItemData.h"

namespace data::rt {

/// Whether it can't be spent any more.
bool IsExpired(Item const& item);
/// Neither what only pays nor what has expired.
bool IsShown(Item const& item);

/// How many of these fragments make a ZUR; 0 for everything else.
int NeededToBuild(Item const& item);
/// There are enough of them.
bool CanBuild(Item const& item);

/// New, or enough to build something.
bool IsWorthALook(Item const& item);

}
