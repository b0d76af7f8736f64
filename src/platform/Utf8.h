// Characters of UTF-8 text.
#pragma once

#include "Common.h"

namespace platform {

/// The character at `at`, which moves on to the next one. Broken bytes read as U+FFFD, one at a time.
char32_t NextCharacter(std::string_view text, size_t& at);

void AppendCharacter(std::string& text, char32_t character);

}
