// How texts from outside are written.
#pragma once

#include "Common.h"

namespace Extensions {

/// Whether every byte belongs to a character.
bool IsUtf8(std::string_view text);

}
