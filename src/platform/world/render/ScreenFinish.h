// What happens to a picture of the world once all is drawn: its edges become smooth, and what is bright glows.
#pragma once

#include "platform/world/render/Grid.h"
#include "platform/world/render/ScreenBuffers.h"
#include "platform/world/render/WorldPicture.h"

namespace platform {

class ScreenFinish
{
public:
    ScreenFinish();

    /// Ends in the buffers' result, or in the window if its size is given. Culling is off, and nothing is written to the depth.
    void Draw(ScreenBuffers const& into, WorldPicture const& picture, std::optional<glm::ivec2> window) const;

private:
    void LookThrough(Lens const& wanted, ScreenBuffers const& into) const;
    void AddGlow(ScreenBuffers const& into) const;
    void SetAlpha(ScreenBuffers const& into, bool isFull) const;
    void DrawScreen(uint32_t program, uint32_t frame, glm::ivec2 size, uint32_t from) const;

    GlProgram bright, blur, finish, lens;
    Grid screen;
};

}
