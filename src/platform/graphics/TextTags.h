// Splits text with tags into pieces that look the same.
#pragma once

#include "platform/graphics/Color.h"

namespace platform {

struct TextLook
{
    float size = 0;
    bool bold = false;
    bool italic = false;
    std::optional<Color> color;

    bool operator==(TextLook const&) const = default;
};

struct TextPiece
{
    size_t begin = 0, end = 0;           ///< bytes of the text
    TextLook look;
    bool endsLine = false;               ///< a line break in place of text
};

/// Tags that are unknown or broken stay in the text.
std::vector<TextPiece> SplitText(std::string_view text, TextLook const& look, bool readsTags);

}
