#include "platform/graphics/ScreenBlur.h"

#include <glm/common.hpp>

namespace platform {

static void Copy(uint32_t from, glm::ivec2 size, RenderTarget const& to)
{
    glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to.frame);
    glBlitFramebuffer(0, 0, size.x, size.y, 0, 0, to.size.x, to.size.y, GL_COLOR_BUFFER_BIT, GL_LINEAR);
}

/// Halved again and again, and doubled again: each time neighbours mix.
uint32_t ScreenBlur::Take(glm::ivec2 frame)
{
    constexpr size_t halvings = 4, shown = 1;
    if (steps.empty() || steps.front().size != frame / 2)
    {
        steps.clear();
        for (auto size = frame / 2; steps.size() < halvings; size /= 2)
            steps.emplace_back(glm::max(size, glm::ivec2(1)), GL_RGBA8);
    }

    Copy(0, frame, steps.front());
    for (size_t i = 1; i < halvings; ++i)
        Copy(steps[i - 1].frame, steps[i - 1].size, steps[i]);
    for (size_t i = halvings - 1; i > shown; --i)
        Copy(steps[i].frame, steps[i].size, steps[i - 1]);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    return steps[shown].texture;
}

}
