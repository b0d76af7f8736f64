// What is left of a damaged database.
#pragma once

#include "Common.h"

namespace server {

/// Moves all that can be read into a new file; the damaged one stays beside it. Fails, and changes nothing, if no player is left.
void Rescue(std::filesystem::path const& file);

}
