// Text with tags, broken into lines and placed in a box. Needs no window.
// Tags: <size=N>, <color=#rrggbb>, <color=red>, <b>, <i> and their ends, and <br>.
#pragma once

#include "platform/Enum.h"
#include "platform/Geometry.h"
#include "platform/graphics/Color.h"

namespace platform {

ENUM(TextAlign, Left, Center, Right)
ENUM(TextVertical, Top, Middle, Bottom)

ENUM(TextOverflow,
    Visible,      // goes on beyond the box
    Truncate,     // leaves out lines that don't fit
    Ellipsis,     // the same, and ends in "…"
    Shrink)       // makes the text smaller until it fits, down to `minSize`; then as Ellipsis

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
    char32_t character = 0;          ///< '\n' for a line break, which shows nothing
    uint32_t byte = 0;               ///< where the character starts in the text as given, tags included
    std::optional<Color> color;      ///< if a tag gave it one of its own
    float size = 0;
    float advance = 0;
    glm::vec2 offset{0};             ///< from the pen, for accents and the like
    glm::vec2 position{0};           ///< of the pen on the base line, from the upper left corner of the box
};

struct TextLine
{
    uint32_t begin = 0, end = 0;     ///< its glyphs
    float width = 0;                 ///< without spaces at its end
    float size = 0;                  ///< of its largest character
    bool isCut = false;              ///< the box had no room for its end
    glm::vec2 start{0};              ///< of the pen on the base line, from the upper left corner of the box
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

    /// As placed, in reading order. What did not fit is left out.
    std::span<TextGlyph const> Glyphs() const { return glyphs; }
    std::span<TextLine const> Lines() const { return lines; }
    glm::vec2 Size() const { return size; }
    /// Nothing of it is drawn beyond this, from the upper left corner of the box.
    Rect const& Bounds() const { return bounds; }

    /// The size of the letters without tags: smaller than asked for if they had to shrink.
    float FittedSize() const { return style.size * scale; }

    /// Where a caret before the character at this byte stands on its base line, and the byte nearest to a point.
    glm::vec2 CaretAt(size_t byte) const;
    size_t ByteAt(glm::vec2 point) const;

private:
    std::vector<TextLine> BreakLines(float width) const;
    TextLine MakeLine(size_t begin, size_t end) const;
    glm::vec2 SizeOf(std::span<TextLine const> lines) const;
    bool Fits() const;
    void Shrink();
    void CutLines();
    void CutLine(TextLine& line);
    TextGlyph Dots(float size) const;
    void PlaceLines();
    void PlaceLine(TextLine& line);

    std::string text;
    TextStyle style;
    std::vector<TextGlyph> shaped;       ///< the whole text, not yet placed
    std::optional<glm::vec2> box;
    std::vector<TextGlyph> glyphs;
    std::vector<TextLine> lines;
    glm::vec2 size{0};
    Rect bounds;
    float scale = 1;
};

}
