// The pixels that a camera draws into, and those that the finish needs on the way.
#pragma once

#include "platform/graphics/RenderTarget.h"
#include "platform/world/render/WorldQuality.h"

namespace platform {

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
