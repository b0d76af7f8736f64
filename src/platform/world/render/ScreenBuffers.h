// The pixels that a camera draws into, and those that the finish needs on the way.
#pragma once

#include "platform/graphics/Gl.h"
#include "platform/world/render/WorldQuality.h"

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

struct ScreenBuffers
{
    ScreenBuffers(glm::ivec2 size, WorldQuality const& quality);

    glm::ivec2 size;
    WorldQuality quality;
    RenderTarget flat;           ///< before the finish
    RenderTarget result;
    std::array<RenderTarget, 2> small;

    /// What the scene is drawn into.
    uint32_t Scene() const { return quality.samples > 0 ? sampled : quality.hasFinish ? flat.frame : result.frame; }

private:
    GlRenderbuffer depth, sampledColor, sampledDepth;
    GlFramebuffer sampled;
};

}
