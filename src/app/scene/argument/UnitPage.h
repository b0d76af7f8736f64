// What the status pages and the lists of pilots and ZURs are told alike.
#pragma once

#include "platform/Enum.h"

namespace ziz {

ENUM(CharacterType, Normal, Support)

/// Whose unit a page shows: the player's, a friend's, or one that only the tables know.
ENUM(UnitDataType, Normal, Friend, Master)

/// Which header stands above it.
ENUM(UnitDisplayType, Normal, Pickup, Exchange)

}
