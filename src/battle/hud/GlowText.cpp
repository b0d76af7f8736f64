#include "battle/hud/GlowText.h"

#include "platform/graphics/Font.h"
#include "platform/graphics/Sprite.h"
#include "platform/ui/Canvas.h"

namespace ziz::Battle {

CONTENT_COMPONENT(GlowText)

namespace {

/// What stands behind one letter, in pixels.
struct GlowStyle
{
    uint16_t glyph = 0;
    bool isBold = false;
    int size = 0, edge = 0, glow = 0;
    uint32_t edgeColor = 0, glowColor = 0;

    auto operator<=>(GlowStyle const&) const = default;
};

struct Halo
{
    std::shared_ptr<Sprite const> sprite;    ///< none if there is nothing to see
    glm::vec2 corner{0};                     ///< from the pen
};

/// How far each pixel is from the letter, with so much room around it.
std::vector<float> DistancesTo(GlyphImage const& letter, int room)
{
    constexpr float far = 1000, diagonal = 1.41f;
    int const width = letter.size.x + 2 * room, height = letter.size.y + 2 * room;
    std::vector<float> distances(size_t(width) * size_t(height), far);
    for (int y = 0; y < letter.size.y; ++y)
        for (int x = 0; x < letter.size.x; ++x)
            if (auto const coverage = letter.coverage[size_t(y * letter.size.x + x)]; coverage > 0)
                distances[size_t((y + room) * width + x + room)] = 1 - float(coverage) / 255;

    // There and back again: each takes the way over its neighbours, if that is shorter.
    auto const pass = [&](int way) {
        int const count = width * height;
        for (int i = way > 0 ? 0 : count - 1; i >= 0 && i < count; i += way)
            for (auto const& [dx, dy, length] : {std::tuple(-1, 0, 1.0f), {0, -1, 1.0f}, {-1, -1, diagonal}, {1, -1, diagonal}})
            {
                int const x = i % width + dx * way, y = i / width + dy * way;
                if (x >= 0 && x < width && y >= 0 && y < height)
                    distances[size_t(i)] = std::min(distances[size_t(i)], distances[size_t(y * width + x)] + length);
            }
    };
    pass(1);
    pass(-1);
    return distances;
}

Halo MakeHalo(GlowStyle const& style, Color const& edge, Color const& glow)
{
    auto const letter = (style.isBold ? Font::Bold() : Font::Regular()).Draw(style.glyph, style.size);
    if (letter.coverage.empty())
        return {};
    int const room = std::max(style.edge, style.glow) + 1;
    auto const distances = DistancesTo(letter, room);
    Bitmap picture(letter.size + 2 * room);
    for (size_t i = 0; i < distances.size(); ++i)
    {
        float const sharp = std::clamp(float(style.edge) + 0.5f - distances[i], 0.0f, 1.0f);
        float const soft = std::clamp(1 - distances[i] / float(std::max(style.glow, 1)), 0.0f, 1.0f) * (1 - sharp);
        auto const mixed = (edge * sharp + glow * soft) / std::max(sharp + soft, 0.001f);
        for (int part = 0; part < 3; ++part)
            picture.pixels[i * 4 + size_t(part)] = uint8_t(std::clamp(mixed[part], 0.0f, 1.0f) * 255);
        picture.pixels[i * 4 + 3] = uint8_t((sharp + soft) * 255);
    }
    return {std::make_shared<Sprite const>(std::make_shared<Texture>(std::move(picture))), glm::vec2(letter.corner - room)};
}

}

void GlowText::Draw(DrawList& list, Rect const& area, Color const& shown)
{
    static std::map<GlowStyle, Halo> halos;
    auto const& layout = Placed();
    glm::vec2 const corner{area.min.x, area.max.y};
    auto const* canvas = rect.GetCanvas();
    float const sharpness = canvas ? canvas->ScaleFactor() : 1;
    for (auto const& letter : layout.Glyphs())
    {
        if (letter.character == '\n')
            continue;
        auto const pixels = [&](float units) { return int(std::lround(units * sharpness)); };
        GlowStyle const style{letter.id, letter.bold, std::max(pixels(letter.size), 1), pixels(edgeWidth), pixels(glowWidth), PackColor(edge), PackColor(glow)};
        auto found = halos.find(style);
        if (found == halos.end())
            found = halos.emplace(style, MakeHalo(style, edge, glow)).first;
        auto const& [sprite, from] = found->second;
        float const unit = letter.size / float(style.size);
        if (sprite)
            list.Draw(*sprite, Rect::At(corner + letter.position + letter.offset + from * unit, sprite->Size() * unit), Color(1, 1, 1, shown.a));
    }
    list.Draw(layout, corner, shown);
}

}
