// Drawn glyphs in the shared pages, at each pixel size that a frame asked for.
#pragma once

#include "platform/graphics/Atlas.h"
#include "platform/graphics/Font.h"

namespace platform {

struct CachedGlyph
{
    glm::vec2 corner{0};         ///< its lower left one from the pen, in pixels
    glm::vec2 size{0};           ///< in pixels; 0 if there is nothing to see
    AtlasRoom room;
    uint32_t lastFrame = 0;
};

/// The glyphs of one font at one size.
class GlyphSheet
{
public:
    GlyphSheet(Atlas& atlas, Font const& font, int pixelSize) : atlas(atlas), font(font), pixelSize(pixelSize) {}

    CachedGlyph const& Get(uint16_t id, uint32_t frame);

    /// Gives back the room of glyphs that were not drawn since this frame.
    void DropOlderThan(uint32_t frame);

    /// The room its glyphs take in the shared pages.
    size_t Pixels() const;

private:
    CachedGlyph Draw(uint16_t id) const;

    Atlas& atlas;
    Font const& font;
    int pixelSize;
    std::unordered_map<uint16_t, CachedGlyph> glyphs;
};

class GlyphCache
{
public:
    explicit GlyphCache(Atlas& atlas) : atlas(atlas) {}

    GlyphSheet& Sheet(Font const& font, int pixelSize);
    uint32_t Frame() const { return frame; }

    /// Between two frames: gives back what was long unused if glyphs take too much.
    void NextFrame();

private:
    Atlas& atlas;
    std::map<std::pair<Font const*, int>, GlyphSheet> sheets;
    uint32_t frame = 1;
};

}
