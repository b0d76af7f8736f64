#pragma once

#include "server/PlayerData.h"

namespace server {

/// What a player begins with: a few units, and the first squad ready for a sortie. Who is still to make his first draw of the tutorial has
/// fewer pilots, so that it brings new ones.
PlayerData NewPlayer(int64_t id, std::string const& name, int tutorialStep);

}
