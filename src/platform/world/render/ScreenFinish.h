// What happens to a picture of the world once all is drawn: its edges become smooth, and what is bright glows.
#pragma once

#include "platform/world/render/Grid.h"
#include "platform/world/render/ScreenBuffers.h"

namespace platform {

class ScreenFinish
{
public:
    ScreenFinish();

    /// Ends in the buffers' result, or in the window if its size is given. Culling is off, and nothing is written to the depth.
    void Draw(ScreenBuffers const& into, bool isFull, std::optional<glm::ivec2> window) const;

private:
    void AddGlow(ScreenBuffers const& into) const;
    void SetAlpha(ScreenBuffers const& into, bool isFull) const;
    void DrawScreen(uint32_t program, uint32_t frame, glm::ivec2 size, uint32_t from) const;

    GlProgram bright, blur, finish;
    Grid screen;
};

}
