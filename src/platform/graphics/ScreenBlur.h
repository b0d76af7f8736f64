// What a frame shows so far, small and soft.
#pragma once

#include "platform/graphics/RenderTarget.h"

namespace platform {

class ScreenBlur
{
public:
    /// Whoever draws this texture draws what this frame has shown before.
    static constexpr uint32_t Texture = ~0u;

    /// Of a frame of this size in the window. It is good until the next call.
    uint32_t Take(glm::ivec2 frame);

private:
    std::vector<RenderTarget> steps;     ///< each half as large as the one before
};

}
