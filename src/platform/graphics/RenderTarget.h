// A texture that is drawn into. For the drawing code only.
#pragma once

#include "platform/graphics/Gl.h"

#include <glm/vec2.hpp>

namespace platform {

struct RenderTarget
{
    RenderTarget() = default;
    /// With colours, or only with depth.
    RenderTarget(glm::ivec2 size, uint32_t format);

    glm::ivec2 size{0};
    GlTexture texture;
    GlFramebuffer frame;
};

/// From one frame buffer to another; the window's is 0.
void CopyPixels(uint32_t from, glm::ivec2 size, uint32_t to, glm::ivec2 wanted);

}
