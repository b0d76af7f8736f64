#include "platform/graphics/ScreenBlur.h"

#include <glm/common.hpp>

namespace platform {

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

    CopyPixels(0, frame, steps.front().frame, steps.front().size);
    for (size_t i = 1; i < halvings; ++i)
        CopyPixels(steps[i - 1].frame, steps[i - 1].size, steps[i].frame, steps[i].size);
    for (size_t i = halvings - 1; i > shown; --i)
        CopyPixels(steps[i].frame, steps[i].size, steps[i - 1].frame, steps[i - 1].size);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    return steps[shown].texture;
}

}
