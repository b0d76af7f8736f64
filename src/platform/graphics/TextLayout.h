// Text with tags, broken into lines and placed in a box. Needs no window.
// Tags: <size=N>, <color=#rrggbb>, <color=red>, <b>, <i> and their ends, and <br>.
#pragma once

#include "platform/Geometry.h"

namespace platform {

enum class TextAlign : uint8_t { Left, Center, Right };
enum class TextVertical : uint8_t { Top, Middle, Bottom };

enum class TextOverflow : uint8_t
{
    Visible,      ///< goes on beyond the box
    Truncate,     ///< leaves out lines that don't fit
    Ellipsis,     ///< the same, and ends in "…"
    Shrink,       ///< makes the text smaller until it fits, down to `minSize`
};

struct TextStyle
{
    float size = 24;
    float minSize = 10;
    float lineSpacing = 1;       ///< of the usual distance between lines
    TextAlign align = TextAlign::Left;
    TextVertical vertical = TextVertical::Top;
    TextOverflow overflow = TextOverflow::Visible;
    bool wrap = true;
    bool bold = false;
    bool tags = true;            ///< off for what users typed: tags are then shown as they are

    bool operator==(TextStyle const&) const = default;

    FIELDS(TextStyle, size, minSize, lineSpacing, align, vertical, overflow, wrap, bold, tags)
};

struct TextGlyph
{
    uint16_t id = 0;
    bool bold = false;
    bool italic = false;
    bool hasColor = false;       ///< a tag gave it a colour of its own
    char32_t character = 0;
    uint32_t byte = 0;           ///< where its character starts in the text as given, tags included
    uint32_t color = 0;          ///< opaque, red in the lowest byte
    float size = 0;
    float advance = 0;
    glm::vec2 offset{0};
    glm::vec2 position{0};       ///< of the pen on the base line, from the upper left corner of the box
};

struct TextLine
{
    uint32_t begin = 0, end = 0; ///< its glyphs
    float width = 0;             ///< without spaces at its end
    float ascent = 0, descent = 0;
    float baseline = 0;          ///< from the top of the box; negative is below
};

/// Keep one for each label and call `SetText` and `Place` as often as you like: they work only when something changed.
class TextLayout
{
public:
    /// Both return whether anything changed.
    bool SetText(std::string_view text, TextStyle const& style);
    bool Place(glm::vec2 boxSize);

    /// What the text would take on lines as long as they like, and how high it is in a box of this width.
    float PreferredWidth() const;
    float PreferredHeight(float width) const;

    std::span<TextGlyph const> Glyphs() const { return glyphs; }   ///< in reading order, spaces included
    std::span<TextLine const> Lines() const { return lines; }
    glm::vec2 Size() const { return size; }                        ///< of the placed text
    float Scale() const { return scale; }                          ///< below 1 when it was shrunk

    /// The pen before the character at this byte, for a caret; and the byte nearest to a point.
    glm::vec2 PositionOf(size_t byte) const;
    size_t ByteAt(glm::vec2 point) const;

private:
    std::string text;
    TextStyle style;
    std::optional<glm::vec2> boxSize;
    std::vector<TextGlyph> glyphs;
    std::vector<TextLine> lines;
    glm::vec2 size{0};
    float scale = 1;
};

}
