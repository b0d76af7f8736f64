#include "platform/graphics/Font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb.h>

namespace platform {

static std::filesystem::path FindFont(std::string_view name)
{
    std::error_code unreadable;
    for (auto const& entry : std::filesystem::recursive_directory_iterator(
             "/usr/share/fonts", std::filesystem::directory_options::skip_permission_denied, unreadable))
        if (entry.path().filename() == name)
            return entry.path();
    throw std::runtime_error(fmt::format("The font {} is missing: install the Debian package fonts-noto-cjk", name));
}

static FT_Library FreeType()
{
    static FT_Library const library = [] {
        FT_Library created = nullptr;
        if (FT_Init_FreeType(&created))
            throw std::runtime_error("FreeType does not start");
        return created;
    }();
    return library;
}

Font const& Font::Regular()
{
    static Font const font(FindFont("NotoSansCJK-Regular.ttc"));
    return font;
}

Font const& Font::Bold()
{
    static Font const font(FindFont("NotoSansCJK-Bold.ttc"));
    return font;
}

/// The first typeface of the collection is the Japanese one.
Font::Font(std::filesystem::path const& file)
{
    if (FT_New_Face(FreeType(), file.c_str(), 0, &face))
        throw std::runtime_error(fmt::format("{} is not a font", file.string()));

    hb_blob_t* const data = hb_blob_create_from_file(file.c_str());
    hb_face_t* const shapes = hb_face_create(data, 0);
    shaper = hb_font_create(shapes);
    hb_face_destroy(shapes);
    hb_blob_destroy(data);
}

Font::~Font()
{
    hb_font_destroy(shaper);
    FT_Done_Face(face);
}

void Font::Shape(std::string_view text, size_t begin, size_t end, std::vector<ShapedGlyph>& glyphs) const
{
    static hb_buffer_t* const buffer = hb_buffer_create();
    static hb_language_t const japanese = hb_language_from_string("ja", -1);
    // One character stays one glyph: texts are typed out letter by letter, and carets stand between letters.
    static hb_feature_t const features[] = {{HB_TAG('l', 'i', 'g', 'a'), 0, 0, HB_FEATURE_GLOBAL_END},
                                            {HB_TAG('c', 'l', 'i', 'g'), 0, 0, HB_FEATURE_GLOBAL_END}};

    hb_buffer_clear_contents(buffer);
    hb_buffer_add_utf8(buffer, text.data(), int(text.size()), unsigned(begin), int(end - begin));
    hb_buffer_guess_segment_properties(buffer);
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    hb_buffer_set_language(buffer, japanese);
    hb_shape(shaper, buffer, features, std::size(features));

    unsigned count = 0;
    auto const* infos = hb_buffer_get_glyph_infos(buffer, &count);
    auto const* positions = hb_buffer_get_glyph_positions(buffer, &count);
    float const unit = 1.0f / float(face->units_per_EM);
    for (unsigned i = 0; i < count; ++i)
        glyphs.push_back({.id = uint16_t(infos[i].codepoint), .byte = infos[i].cluster, .advance = positions[i].x_advance * unit,
                          .offset = glm::vec2(positions[i].x_offset, positions[i].y_offset) * unit});
}

GlyphImage Font::Draw(uint16_t glyph, int pixelSize) const
{
    FT_Set_Pixel_Sizes(face, 0, pixelSize);
    if (FT_Load_Glyph(face, glyph, FT_LOAD_RENDER | FT_LOAD_TARGET_LIGHT))
        return {};

    FT_Bitmap const& drawn = face->glyph->bitmap;
    GlyphImage image{.size = {drawn.width, drawn.rows},
                     .corner = {face->glyph->bitmap_left, face->glyph->bitmap_top - int(drawn.rows)}};
    image.coverage.reserve(size_t(drawn.width) * drawn.rows);
    for (unsigned y = 0; y < drawn.rows; ++y)
        image.coverage.insert(image.coverage.end(), drawn.buffer + y * drawn.pitch, drawn.buffer + y * drawn.pitch + drawn.width);
    return image;
}

}
