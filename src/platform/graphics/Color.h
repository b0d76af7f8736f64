// Colours as red, green, blue and alpha from 0 to 1, not premultiplied.
#pragma once

#include "Common.h"

#include <glm/common.hpp>
#include <glm/vec4.hpp>

namespace platform {

using Color = glm::vec4;

inline constexpr Color White{1, 1, 1, 1};
inline constexpr Color Black{0, 0, 0, 1};
inline constexpr Color Transparent{0, 0, 0, 0};

/// Reads "#rgb", "#rrggbb", "#rrggbbaa", the same after "0x", the longer ones also bare, or a name such as "red"; none if it is neither.
std::optional<Color> ParseColor(std::string_view text);

/// "FF8000", or "FF8000FF" with its alpha: what ParseColor reads after a "#".
std::string ColorToHex(Color const& color, bool withAlpha = false);

/// Four bytes as the renderer wants them: red first, premultiplied.
uint32_t PackColor(Color const& color);

}
