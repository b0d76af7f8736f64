#include "platform/graphics/DrawList.h"
#include "platform/graphics/Clipping.h"
#include "platform/graphics/GlyphCache.h"
#include "platform/graphics/Sprite.h"
#include "platform/graphics/TextLayout.h"
#include "platform/graphics/TextureStore.h"

namespace platform {

namespace {

/// How large glyphs are drawn before they are placed: sharp for the canvas at rest, and twice or half that
/// when it is scaled, so that an animation needs few sizes.
class GlyphScale
{
public:
    GlyphScale(Affine const& transform, float resolution) : transform(transform)
    {
        float const scale = std::max(glm::length(transform.x), glm::length(transform.y));
        sharpness = resolution * std::exp2(std::round(std::log2(scale / resolution)));
        bool const isUpright = transform.x.y == 0 && transform.y.x == 0 && transform.x.x == transform.y.y && transform.x.x > 0;
        isAtRest = isUpright && std::abs(scale / sharpness - 1) < 0.02f;
    }

    int PixelsFor(float size) const
    {
        constexpr float Largest = 256;
        return int(std::clamp(size * sharpness + 0.5f, 1.0f, Largest));
    }

    /// From a glyph's own pixels, counted from the pen, to the frame's.
    Affine PixelOf(TextGlyph const& glyph) const
    {
        Affine pixel;
        if (!isAtRest)
        {
            float const unit = glyph.size / float(PixelsFor(glyph.size));
            pixel = {transform.x * unit, transform.y * unit};
        }
        if (glyph.italic)
            pixel.y += pixel.x * 0.2f;
        return pixel;
    }

    glm::vec2 Place(glm::vec2 pen) const { return isAtRest ? glm::round(transform(pen)) : transform(pen); }

private:
    Affine const& transform;
    float sharpness;
    bool isAtRest;               ///< glyphs then keep to whole pixels
};

}

static TextureArea PartOf(TextureArea area, Rect const& part)
{
    area.corner = area(part.min);
    area.size *= part.Size();
    return area;
}

DrawList::DrawList(TextureStore& textures, GlyphCache& glyphs) : textures(textures), glyphs(glyphs) {}

void DrawList::Clear(Rect const& area)
{
    static uint64_t lastFrame = 0;       // of all lists, so that none takes another's pieces for its own
    frameBefore = std::exchange(frame, ++lastFrame);
    quads.swap(quadsBefore);
    quads.clear();
    batches.clear();
    clips.assign(1, area);
    transform = {};
    resolution = 1;
    cut = {};
    colorMask = 0xffffffff;
}

void DrawList::PushClip(Rect const& pixels)
{
    clips.push_back(pixels & Clip());
}

void DrawList::PopClip()
{
    clips.pop_back();
}

TextureArea const& DrawList::AreaOf(Sprite const& sprite)
{
    hasMoving = hasMoving || sprite.texture->IsChanging();
    return textures.AreaOf(*sprite.texture);
}

void DrawList::Fill(Rect const& rect, Color const& color)
{
    AddQuad(transform(rect.min), transform.x * rect.Size().x, transform.y * rect.Size().y, textures.WhitePixel(), PackColor(color));
}

void DrawList::Draw(Sprite const& sprite, Rect const& part, Rect const& rect, Color const& color)
{
    TextureArea const area = PartOf(PartOf(AreaOf(sprite), sprite.part), part);
    AddQuad(transform(rect.min), transform.x * rect.Size().x, transform.y * rect.Size().y, area, PackColor(color));
}

void DrawList::DrawTexture(uint32_t texture, Rect const& rect, Color const& color)
{
    hasMoving = true;
    AddQuad(transform(rect.min), transform.x * rect.Size().x, transform.y * rect.Size().y, {.texture = texture}, PackColor(color));
}

/// Where the four lines of a stretched border lie along one side. Borders too wide for it shrink alike.
static std::array<float, 4> BorderLines(float begin, float end, float first, float last)
{
    float const length = end - begin, wanted = first + last;
    float const share = wanted > length && wanted > 0 ? length / wanted : 1;
    return {begin, begin + first * share, end - last * share, end};
}

void DrawList::Draw(Sprite const& sprite, Rect const& rect, Color const& color)
{
    if (sprite.border.IsNone())
        return Draw(sprite, {{0, 0}, {1, 1}}, rect, color);

    Border const& border = sprite.border;
    glm::vec2 const size = sprite.Size();
    auto const x = BorderLines(rect.min.x, rect.max.x, border.left, border.right);
    auto const y = BorderLines(rect.min.y, rect.max.y, border.bottom, border.top);
    auto const u = BorderLines(0, 1, border.left / size.x, border.right / size.x);
    auto const v = BorderLines(0, 1, border.bottom / size.y, border.top / size.y);
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column)
            Draw(sprite, {{u[column], v[row]}, {u[column + 1], v[row + 1]}}, {{x[column], y[row]}, {x[column + 1], y[row + 1]}}, color);
}

void DrawList::Draw(TextLayout const& text, glm::vec2 corner, Color const& color, bool isOutline)
{
    Rect const& bounds = text.Bounds();
    if (color.a <= 0 || !IsInSight(transform.Bounds({corner + bounds.min, corner + bounds.max})))
        return;

    GlyphScale const scale(transform, resolution);
    uint32_t const plain = PackColor(color);
    TextGlyph const* last = nullptr;
    GlyphSheet* sheet = nullptr;
    Affine pixel;
    for (TextGlyph const& glyph : text.Glyphs())
    {
        if (glyph.character == '\n')
            continue;
        if (!last || glyph.size != last->size || glyph.bold != last->bold || glyph.italic != last->italic)
        {
            sheet = &glyphs.Sheet(glyph.bold ? Font::Bold() : Font::Regular(), scale.PixelsFor(glyph.size));
            pixel = scale.PixelOf(glyph);
        }
        last = &glyph;

        CachedGlyph const& drawn = sheet->Get(glyph.id, glyphs.Frame());
        pixel.origin = scale.Place(corner + glyph.position + glyph.offset);
        uint32_t const packed = glyph.color && !isOutline ? PackColor(*glyph.color * Color(1, 1, 1, color.a)) : plain;
        AddQuad(pixel(drawn.corner), pixel.x * drawn.size.x, pixel.y * drawn.size.y, drawn.room.area, packed);
    }
}

void DrawList::DrawShape(std::span<DrawPoint const> corners, Sprite const* sprite)
{
    TextureArea const area = sprite ? PartOf(AreaOf(*sprite), sprite->part) : textures.WhitePixel();
    std::vector<Vertex> shape;
    for (DrawPoint const& corner : corners)
        shape.push_back({transform(corner.position), area(corner.uv), area.page, PackColor(corner.color) & colorMask});
    AddShape(shape, area.texture);
}

void DrawList::Begin(DrawPiece& piece)
{
    piece.begin = quads.size();
    hasMoving = false;
}

void DrawList::End(DrawPiece& piece) const
{
    // Not all are drawn anew in the same frame.
    constexpr uint64_t LongestUse = 256;
    piece.end = quads.size();
    piece.texture = batches.empty() ? 0 : batches.back().texture;
    piece.movingPictures = Texture::CountMoving();
    piece.lastFrame = frame + LongestUse + piece.begin % LongestUse;
    bool const hasOneTexture = batches.empty() || batches.back().begin <= piece.begin;
    piece.frame = hasOneTexture && !hasMoving ? frame : 0;
}

bool DrawList::Repeat(DrawPiece& piece)
{
    if (piece.frame == 0 || piece.frame != frameBefore || piece.lastFrame < frame || piece.movingPictures != Texture::CountMoving())
        return false;

    auto const from = quadsBefore.begin() + ptrdiff_t(piece.begin), to = quadsBefore.begin() + ptrdiff_t(piece.end);
    if (from != to)
        UseTexture(piece.texture);
    piece.frame = frame;
    piece.begin = quads.size();
    quads.insert(quads.end(), from, to);
    piece.end = quads.size();
    return true;
}

DrawList::Quad::Quad(glm::vec2 corner, glm::vec2 right, glm::vec2 up, TextureArea const& area, uint32_t color)
    : corners{{corner, area.corner, area.page, color},
              {corner + right, area.corner + glm::vec2(area.size.x, 0), area.page, color},
              {corner + right + up, area.corner + area.size, area.page, color},
              {corner + up, area.corner + glm::vec2(0, area.size.y), area.page, color}}
{}

bool DrawList::IsInSight(Rect const& bounds) const
{
    return !(Clip() & bounds).IsEmpty();
}

void DrawList::AddQuad(glm::vec2 corner, glm::vec2 right, glm::vec2 up, TextureArea const& area, uint32_t color)
{
    color &= colorMask;
    glm::vec2 const zero{0};
    Rect const bounds{corner + glm::min(right, zero) + glm::min(up, zero), corner + glm::max(right, zero) + glm::max(up, zero)};
    if (color == 0 || !IsInSight(bounds))
        return;
    if (cut.size > 0 || !Clip().Contains(bounds))
        return AddShape(Quad(corner, right, up, area, color).corners, area.texture);

    UseTexture(area.texture);
    quads.emplace_back(corner, right, up, area, color);
}

static uint32_t BlendBytes(uint32_t from, uint32_t to, float share)
{
    uint32_t blended = 0;
    for (int shift = 0; shift < 32; shift += 8)
    {
        float const a = float(from >> shift & 255), b = float(to >> shift & 255);
        blended |= uint32_t(a + (b - a) * share + 0.5f) << shift;
    }
    return blended;
}

void DrawList::AddShape(std::span<Vertex const> corners, uint32_t texture)
{
    auto const rest = ClipShape<Vertex>(corners, EdgesOf(Clip(), cut), [](Vertex const& a, Vertex const& b, float share) {
        return Vertex{glm::mix(a.position, b.position, share), glm::mix(a.uv, b.uv, share), a.page, BlendBytes(a.color, b.color, share)};
    });
    if (rest.size() < 3)
        return;

    UseTexture(texture);
    for (size_t i = 1; i + 1 < rest.size(); i += 2)
        quads.emplace_back(rest[0], rest[i], rest[i + 1], rest[std::min(i + 2, rest.size() - 1)]);
}

void DrawList::UseTexture(uint32_t texture)
{
    if (batches.empty() || batches.back().texture != texture)
        batches.push_back({texture, quads.size()});
}

}
