// Pictures of what stands in the world, before nothing: for icons.
#pragma once

#include "platform/graphics/Bitmap.h"
#include "platform/world/render/WorldPicture.h"

namespace platform {

/// Needs a window. The picture's projection must have the shape of `size`.
Bitmap CutOut(WorldPicture picture, glm::ivec2 size);

}
