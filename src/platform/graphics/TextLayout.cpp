#include "platform/graphics/TextLayout.h"
#include "platform/Utf8.h"
#include "platform/graphics/Font.h"
#include "platform/graphics/LineBreaks.h"
#include "platform/graphics/TextTags.h"

namespace platform {

constexpr float LineHeight = Font::Ascent + Font::Descent;
constexpr float Endless = std::numeric_limits<float>::max();
constexpr float Tolerance = 0.05f;       ///< a text fits a box made from its own preferred size

static void Shape(std::string_view text, TextPiece const& piece, std::vector<TextGlyph>& glyphs)
{
    static std::vector<ShapedGlyph> shaped;
    shaped.clear();
    Font const& font = piece.look.bold ? Font::Bold() : Font::Regular();
    font.Shape(text, piece.begin, piece.end, shaped);

    float const size = piece.look.size;
    for (ShapedGlyph const& glyph : shaped)
    {
        size_t at = glyph.byte;
        glyphs.push_back({.id = glyph.id, .bold = piece.look.bold, .italic = piece.look.italic,
                          .character = NextCharacter(text, at), .byte = glyph.byte, .color = piece.look.color,
                          .size = size, .advance = glyph.advance * size, .offset = glyph.offset * size});
    }
}

/// Where lines end that are no wider than the limit. Between phrases is kinder to read, but may take more of them.
static std::vector<size_t> LineEnds(std::span<TextGlyph const> glyphs, float limit, bool betweenPhrases)
{
    std::vector<size_t> ends;
    float width = 0;
    size_t begin = 0, lastChance = 0, lastPause = 0;
    auto const endLine = [&](size_t end) {
        ends.push_back(end);
        begin = lastChance = lastPause = end;
        width = 0;
    };

    for (size_t i = 0; i < glyphs.size(); ++i)
    {
        TextGlyph const& glyph = glyphs[i];
        if (glyph.character == '\n')
        {
            endLine(i + 1);
            continue;
        }

        if (i > begin && glyph.byte != glyphs[i - 1].byte && CanBreakBetween(glyphs[i - 1].character, glyph.character))
        {
            lastChance = i;
            if (betweenPhrases && width > limit / 3 && IsBetweenPhrases(glyphs[i - 1].character, glyph.character))
                lastPause = i;
        }
        width += glyph.advance;
        if (width <= limit || i == begin || IsSpace(glyph.character))
            continue;

        endLine(lastPause > begin ? lastPause : lastChance > begin ? lastChance : i);
        i = begin - 1;
    }
    ends.push_back(glyphs.size());
    return ends;
}

bool TextLayout::SetText(std::string_view newText, TextStyle const& newStyle)
{
    if (text == newText && style == newStyle && !lines.empty())
        return false;

    text = newText;
    style = newStyle;
    box.reset();
    shaped.clear();
    for (TextPiece const& piece : SplitText(text, {.size = style.size, .bold = style.bold}, style.tags))
    {
        if (piece.endsLine)
            shaped.push_back({.character = '\n', .byte = uint32_t(piece.begin), .size = piece.look.size});
        else
            Shape(text, piece, shaped);
    }
    return true;
}

bool TextLayout::Place(glm::vec2 boxSize)
{
    if (box == boxSize)
        return false;

    box = boxSize;
    scale = 1;
    lines = BreakLines(boxSize.x);
    if (style.overflow == TextOverflow::Shrink)
        Shrink();
    if (style.overflow != TextOverflow::Visible)
        CutLines();
    size = SizeOf(lines);
    PlaceLines();
    return true;
}

float TextLayout::PreferredWidth() const
{
    return SizeOf(BreakLines(Endless)).x;
}

float TextLayout::PreferredHeight(float width) const
{
    return SizeOf(BreakLines(width)).y;
}

std::vector<TextLine> TextLayout::BreakLines(float boxWidth) const
{
    float const limit = style.wrap ? boxWidth / scale + Tolerance : Endless;
    auto ends = LineEnds(shaped, limit, false);
    if (ends.size() > 1)
        if (auto readable = LineEnds(shaped, limit, true); readable.size() <= ends.size())
            ends = std::move(readable);

    std::vector<TextLine> broken;
    for (size_t begin = 0; size_t const end : ends)
        broken.push_back(MakeLine(std::exchange(begin, end), end));
    return broken;
}

TextLine TextLayout::MakeLine(size_t begin, size_t end) const
{
    TextLine line{.begin = uint32_t(begin), .end = uint32_t(end)};
    float width = 0;
    for (size_t i = begin; i < end; ++i)
    {
        width += shaped[i].advance;
        line.size = std::max(line.size, shaped[i].size);
        if (!IsSpace(shaped[i].character))
            line.width = width;
    }
    if (begin == end)
        line.size = shaped.empty() ? style.size : shaped.back().size;
    return line;
}

glm::vec2 TextLayout::SizeOf(std::span<TextLine const> measured) const
{
    glm::vec2 total{0};
    for (TextLine const& line : measured)
    {
        total.x = std::max(total.x, line.width);
        total.y += line.size * LineHeight * (&line == measured.data() ? 1 : style.lineSpacing);
    }
    return total * scale;
}

bool TextLayout::Fits() const
{
    glm::vec2 const needed = SizeOf(lines);
    return needed.x <= box->x + Tolerance && needed.y <= box->y + Tolerance;
}

void TextLayout::Shrink()
{
    for (float fitted = style.size - 1; fitted >= style.minSize && !Fits(); --fitted)
    {
        scale = fitted / style.size;
        lines = BreakLines(box->x);
    }
}

/// Keeps the lines that fit, but at least one.
void TextLayout::CutLines()
{
    size_t count = lines.size();
    while (count > 1 && SizeOf(std::span(lines).first(count)).y > box->y + Tolerance)
        --count;

    bool const hasMore = count < lines.size();
    lines.resize(count);
    for (TextLine& line : lines)
        if (line.width * scale > box->x + Tolerance || (hasMore && &line == &lines.back()))
            CutLine(line);
}

/// Stands at the end of a line that was cut, and counts as the end of the text.
TextGlyph TextLayout::Dots(float dotsSize) const
{
    std::vector<TextGlyph> drawn;
    Shape("…", {0, 3, {.size = dotsSize, .bold = style.bold}}, drawn);
    drawn.front().byte = uint32_t(text.size());
    return drawn.front();
}

void TextLayout::CutLine(TextLine& line)
{
    float const dots = style.overflow != TextOverflow::Truncate ? Dots(line.size).advance : 0;
    float const room = (box->x + Tolerance) / scale - dots;
    uint32_t end = line.end;
    while (end > line.begin && (shaped[end - 1].character == '\n' || MakeLine(line.begin, end).width > room))
        --end;
    line = MakeLine(line.begin, end);
    line.isCut = true;
    line.width += dots;
}

void TextLayout::PlaceLines()
{
    glyphs.clear();
    bounds = {glm::vec2(Endless), glm::vec2(-Endless)};
    float const free = box->y - size.y;
    float top = style.vertical == TextVertical::Top ? 0 : style.vertical == TextVertical::Middle ? -free / 2 : -free;
    for (TextLine& line : lines)
    {
        float const free = box->x - line.width * scale;
        float const height = line.size * LineHeight * scale;
        if (&line != lines.data())
            top -= height * (style.lineSpacing - 1);
        line.start.x = style.align == TextAlign::Left ? 0 : style.align == TextAlign::Center ? free / 2 : free;
        line.start.y = top - line.size * Font::Ascent * scale;
        PlaceLine(line);

        glm::vec2 const margin(height);      // for what accents, slanted letters and the like need
        glm::vec2 const end = line.start + glm::vec2(line.width * scale, 0);
        bounds = {glm::min(bounds.min, line.start - margin), glm::max(bounds.max, end + margin)};
        top -= height;
    }
}

/// Moves the line's glyphs to their places; from here on the line counts the placed ones.
void TextLayout::PlaceLine(TextLine& line)
{
    auto const begin = uint32_t(glyphs.size());
    glyphs.insert(glyphs.end(), shaped.begin() + line.begin, shaped.begin() + line.end);
    if (line.isCut && style.overflow != TextOverflow::Truncate)
        glyphs.push_back(Dots(line.size));
    line.begin = begin;
    line.end = uint32_t(glyphs.size());

    glm::vec2 pen = line.start;
    for (TextGlyph& glyph : std::span(glyphs).subspan(begin))
    {
        glyph.size *= scale;
        glyph.advance *= scale;
        glyph.offset *= scale;
        glyph.position = pen;
        pen.x += glyph.advance;
    }
}

glm::vec2 TextLayout::CaretAt(size_t byte) const
{
    for (TextGlyph const& glyph : glyphs)
        if (glyph.byte >= byte)
            return glyph.position;

    if (lines.empty() || lines.back().begin == lines.back().end)
        return lines.empty() ? glm::vec2(0) : lines.back().start;
    return glyphs.back().position + glm::vec2(glyphs.back().advance, 0);
}

size_t TextLayout::ByteAt(glm::vec2 point) const
{
    for (TextLine const& line : lines)
    {
        bool const isLast = &line == &lines.back();
        if (!isLast && point.y < line.start.y - line.size * Font::Descent * scale)
            continue;

        for (TextGlyph const& glyph : std::span(glyphs).subspan(line.begin, line.end - line.begin))
            if (glyph.character == '\n' || point.x < glyph.position.x + glyph.advance / 2)
                return glyph.byte;
        return isLast ? text.size() : glyphs[line.end].byte;
    }
    return 0;
}

}
