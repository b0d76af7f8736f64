#include "platform/world/render/ScreenBuffers.h"

#include <glm/common.hpp>

namespace platform {

static constexpr int SmallShare = 8;     ///< glow is blurred at an eighth of the size

static GlRenderbuffer MakePixels(glm::ivec2 size, uint32_t format, int samples)
{
    auto buffer = MakeGlRenderbuffer();
    glBindRenderbuffer(GL_RENDERBUFFER, buffer);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, size.x, size.y);
    return buffer;
}

static void Attach(uint32_t frame, uint32_t attachment, uint32_t buffer)
{
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, buffer);
}

ScreenBuffers::ScreenBuffers(glm::ivec2 size, WorldQuality const& quality)
    : size(size), quality(quality), result(size, GL_RGBA8), depth(MakePixels(size, GL_DEPTH_COMPONENT24, 0))
{
    Attach(result.frame, GL_DEPTH_ATTACHMENT, depth);
    if (quality.hasFinish)
    {
        flat = RenderTarget(size, GL_RGBA8);
        Attach(flat.frame, GL_DEPTH_ATTACHMENT, depth);
        for (auto& each : small)
            each = RenderTarget(glm::max(size / SmallShare, glm::ivec2(1)), GL_RGBA8);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, result.frame);
    glClear(GL_DEPTH_BUFFER_BIT);
    if (quality.samples == 0)
        return;
    sampled = MakeGlFramebuffer();
    sampledColor = MakePixels(size, GL_RGBA8, quality.samples);
    sampledDepth = MakePixels(size, GL_DEPTH_COMPONENT24, quality.samples);
    Attach(sampled, GL_COLOR_ATTACHMENT0, sampledColor);
    Attach(sampled, GL_DEPTH_ATTACHMENT, sampledDepth);
}

}
