// A sortie may bring machines and weapons home, so the hangar needs room for them.
#pragma once

#include "platform/Task.h"

namespace ziz {

/// False after the player has been told that it is full, with the ways to make room.
Task<bool> HasRoomInHangar();

}
