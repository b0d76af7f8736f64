// Machines and weapons need room in the hangar.
#pragma once

#include "master/Enums.h"
#include "platform/Task.h"

namespace ziz {

/// For one more of either kind. False after the player has been told that it is full, with the ways to make room. `refusal` is what
/// comes of that, as in "組み立てられません。".
Task<bool> HasRoomFor(ItemContainerType type, std::string refusal);
/// For what a sortie may bring home.
Task<bool> HasRoomInHangar();
/// Quests were repeated until there was no room left for weapons.
Task<> TellRepeatsNeedRoom();

}
