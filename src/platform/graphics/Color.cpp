#include "platform/graphics/Color.h"

#include <charconv>

namespace platform {

static constexpr std::pair<std::string_view, uint32_t> Names[] = {
    {"aqua", 0x00ffff}, {"black", 0x000000}, {"blue", 0x0000ff}, {"brown", 0xa52a2a}, {"cyan", 0x00ffff},
    {"darkblue", 0x0000a0}, {"fuchsia", 0xff00ff}, {"gray", 0x808080}, {"green", 0x008000}, {"grey", 0x808080},
    {"lightblue", 0xadd8e6}, {"lime", 0x00ff00}, {"magenta", 0xff00ff}, {"maroon", 0x800000}, {"navy", 0x000080},
    {"olive", 0x808000}, {"orange", 0xffa500}, {"purple", 0x800080}, {"red", 0xff0000}, {"silver", 0xc0c0c0},
    {"teal", 0x008080}, {"white", 0xffffff}, {"yellow", 0xffff00},
    // Of the game's look.
    {"night", 0x07161b}, {"well", 0x0b2026}, {"plate", 0x2f626d}, {"edge", 0x41707a}, {"mist", 0xa9c1c3}, {"sand", 0xfbf3e4},
    {"lamp", 0xffb52b}, {"ink", 0x2a1a05}, {"signal", 0xe4412f}, {"dark", 0x17343c}, {"faded", 0x7f999e},
    {"good", 0x7fe0a0}, {"bad", 0xff8a73}, {"loss", 0xff6a4f}, {"dawn", 0xffe2ae}, {"sky", 0x8fc7d0}, {"barrier", 0x8fe0ff},
    {"n", 0xffffff}, {"r", 0x8742ff}, {"sr", 0xe60040}, {"ssr", 0xffd100},
    {"nBack", 0x9aa6a9}, {"rBack", 0x8742ff}, {"srBack", 0xe60040}, {"ssrBack", 0xffa51e},
};

static Color FromHex(uint32_t rgba)
{
    return Color(rgba >> 24, rgba >> 16 & 255, rgba >> 8 & 255, rgba & 255) / 255.0f;
}

std::optional<Color> ParseColor(std::string_view text)
{
    for (auto const& [name, rgb] : Names)
        if (name == text)
            return FromHex(rgb << 8 | 255);

    bool const isMarked = text.starts_with('#') || text.starts_with("0x");
    if (!isMarked && text.size() < 6)
        return std::nullopt;

    text.remove_prefix(!isMarked ? 0 : text.starts_with('#') ? 1 : 2);
    uint32_t value = 0;
    auto const [end, error] = std::from_chars(text.data(), text.data() + text.size(), value, 16);
    if (error != std::errc() || end != text.data() + text.size())
        return std::nullopt;

    switch (text.size())
    {
        case 3: return FromHex((value >> 8 & 15) * 0x11000000 | (value >> 4 & 15) * 0x110000 | (value & 15) * 0x1100 | 255);
        case 6: return FromHex(value << 8 | 255);
        case 8: return FromHex(value);
        default: return std::nullopt;
    }
}

std::string ColorToHex(Color const& color, bool withAlpha)
{
    std::string hex;
    for (int i = 0; i < (withAlpha ? 4 : 3); ++i)
        hex += fmt::format("{:02X}", std::lrint(std::clamp(color[i], 0.0f, 1.0f) * 255));
    return hex;
}

uint32_t PackColor(Color const& color)
{
    Color const bounded = glm::clamp(color, 0.0f, 1.0f);
    float const alpha = bounded.a * 255;
    auto const byte = [](float value) { return uint32_t(value + 0.5f); };
    return byte(bounded.r * alpha) | byte(bounded.g * alpha) << 8 | byte(bounded.b * alpha) << 16 | byte(alpha) << 24;
}

}
