// Passwords and codes are stored so that they can be checked but not read.
#pragma once

#include "Common.h"

namespace server::Secret {

/// What to store of a secret: a new salt and a slow hash. Differs each time.
std::string Hash(std::string_view secret);

bool IsRight(std::string_view secret, std::string_view stored);

}
