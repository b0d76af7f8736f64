#include "platform/graphics/GlyphCache.h"

namespace platform {

CachedGlyph const& GlyphSheet::Get(uint16_t id, uint32_t frame)
{
    auto found = glyphs.find(id);
    if (found == glyphs.end())
        found = glyphs.emplace(id, Draw(id)).first;
    found->second.lastFrame = frame;
    return found->second;
}

CachedGlyph GlyphSheet::Draw(uint16_t id) const
{
    GlyphImage const image = font.Draw(id, pixelSize);
    CachedGlyph glyph{.corner = image.corner, .size = image.size};
    if (image.coverage.empty())
        return glyph;

    Bitmap picture(image.size);
    for (size_t i = 0; i < image.coverage.size(); ++i)
        std::memset(&picture.pixels[i * 4], image.coverage[i], 4);
    glyph.room = atlas.Add(picture, false);
    return glyph;
}

void GlyphSheet::DropOlderThan(uint32_t frame)
{
    std::erase_if(glyphs, [&](auto const& entry) {
        CachedGlyph const& glyph = entry.second;
        if (glyph.lastFrame >= frame)
            return false;
        if (glyph.room.page >= 0)
            atlas.Remove(glyph.room);
        return true;
    });
}

size_t GlyphSheet::Pixels() const
{
    size_t pixels = 0;
    for (auto const& [id, glyph] : glyphs)
        pixels += size_t(glyph.size.x + 2) * size_t(glyph.size.y + 2);
    return pixels;
}

GlyphSheet& GlyphCache::Sheet(Font const& font, int pixelSize)
{
    return sheets.try_emplace({&font, pixelSize}, atlas, font, pixelSize).first->second;
}

void GlyphCache::NextFrame()
{
    constexpr uint32_t Interval = 600;
    constexpr size_t Budget = size_t(Atlas::PageSize) * Atlas::PageSize * 2;
    if (++frame % Interval != 0)
        return;

    size_t pixels = 0;
    for (auto const& [key, sheet] : sheets)
        pixels += sheet.Pixels();
    if (pixels < Budget)
        return;

    for (auto& [key, sheet] : sheets)
        sheet.DropOlderThan(frame - Interval);
}

}
