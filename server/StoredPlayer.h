#pragma once

#include "server/PlayerData.h"

namespace server {

/// What the database keeps of a player, also as earlier versions wrote it. Refuses what can't be read.
PlayerData ReadPlayer(std::string stored);

}
