// The typeface of the game, in two weights. Glyphs and widths are in units of the text size.
#pragma once

#include "platform/Geometry.h"

struct FT_FaceRec_;
struct hb_font_t;

namespace platform {

struct ShapedGlyph
{
    uint16_t id = 0;
    uint32_t byte = 0;           ///< where its text starts
    float advance = 0;           ///< how far it moves the pen
    glm::vec2 offset{0};
};

/// The coverage of one glyph, 0 to 255, from the top row down.
struct GlyphImage
{
    glm::ivec2 size{0};
    glm::ivec2 corner{0};        ///< of its lower left corner from the pen on the base line, in pixels
    std::vector<uint8_t> coverage;
};

class Font
{
public:
    /// Loaded on first use. Raises an error that names the package to install if it is missing.
    static Font const& Regular();
    static Font const& Bold();

    explicit Font(std::filesystem::path const& file);
    ~Font();
    Font(Font const&) = delete;

    /// Chooses and places the glyphs of one piece of text in one script.
    void Shape(std::string_view text, size_t begin, size_t end, std::vector<ShapedGlyph>& glyphs) const;

    GlyphImage Draw(uint16_t glyph, int pixelSize) const;

    /// A line from its top to the base line and on to its bottom: ideographs sit in the middle.
    static constexpr float Ascent = 0.98f;
    static constexpr float Descent = 0.22f;

private:
    FT_FaceRec_* face = nullptr;
    hb_font_t* shaper = nullptr;
};

}
