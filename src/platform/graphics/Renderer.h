// Draws frames into the window that is open.
#pragma once

#include "platform/graphics/Bitmap.h"
#include "platform/graphics/DrawList.h"

namespace platform {

struct FrameFigures
{
    int drawCalls = 0;
    int quads = 0;
};

/// Create it after the window, destroy it before.
class Renderer
{
public:
    Renderer();
    ~Renderer();

    /// An empty list for a frame of this size. It is good until the next call.
    DrawList& Begin(glm::ivec2 frameSize);

    /// Draws the list over a plain background, or over what the window shows already.
    FrameFigures End(std::optional<Color> const& background = Black);

    /// The frame just drawn. Ask before the window presents it.
    Bitmap Screenshot() const;

private:
    struct Parts;
    std::unique_ptr<Parts> parts;
    glm::ivec2 frameSize{0};
};

}
