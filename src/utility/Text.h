// Texts are UTF-8. Lengths and places in them are counted as the game counts them: in UTF-16 units,
// one for most characters and two for those such as emoji.
#pragma once

#include "Common.h"

namespace Extensions {

size_t Utf16Length(std::string_view text);

/// The byte at which a unit begins; the end for one beyond it. No character is split.
size_t ByteOfUtf16(std::string_view text, size_t unit);

/// What `text` has of these units. Never fails.
std::string SafeSubstring(std::string_view text, int startIndex, int length = std::numeric_limits<int>::max());

std::string_view Trim(std::string_view text);
std::vector<std::string> Split(std::string_view text, std::string_view separator);
std::string Replace(std::string_view text, std::string_view from, std::string_view to);

}
