// Where a line of Japanese or Western text may end.
#pragma once

#include "Common.h"

namespace platform {

/// Spaces hang over the end of a line and never move text to the next.
bool IsSpace(char32_t character);

/// No line starts with closing punctuation or small kana, none ends with an opening bracket, no word is cut.
bool CanBreakBetween(char32_t before, char32_t after);

}
