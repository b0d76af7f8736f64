// Pictures by their names, and the parts that are cut out of them.
#pragma once

#include "platform/graphics/Color.h"
#include "platform/graphics/Sprite.h"

namespace Extensions {

/// The names of a folder's pictures that have all these words, or only the one that is called so. All names without words.
std::vector<std::string> GetListOfSprites(std::filesystem::path const& folder, std::string_view match = {});

std::vector<std::shared_ptr<Sprite const>> GetAllSprites(std::filesystem::path const& folder);

/// Four squares, those of the second colour at the lower left and the upper right.
Bitmap CreateCheckerTex(Color const& first, Color const& second, int size);

/// From pixels, counted from the upper left corner, to a part as sprites have it, and back.
Rect ConvertToTexCoords(Rect const& pixels, glm::ivec2 textureSize);
Rect ConvertToPixels(Rect const& part, glm::ivec2 textureSize, bool round = false);

}
