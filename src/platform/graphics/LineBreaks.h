// Where a line of Japanese or Western text may end.
#pragma once

#include "Common.h"

namespace platform {

/// Spaces hang over the end of a line and never move text to the next.
bool IsSpace(char32_t character);

/// No line starts with closing punctuation or small kana, none ends with an opening bracket, no word is cut.
bool CanBreakBetween(char32_t before, char32_t after);

/// Where a reader would pause, as far as letters tell: behind a mark, or where kana end and a new word begins.
bool IsBetweenPhrases(char32_t before, char32_t after);

}
