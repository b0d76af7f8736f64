#pragma once

#include "server/PlayerData.h"

namespace server {

/// What a player begins with: a few units, and the first squad ready for a sortie.
PlayerData NewPlayer(int64_t id, std::string const& name);

}
