// What a camera shows when it doesn't draw into the window.
#pragma once

#include "Common.h"

#include <glm/vec2.hpp>

namespace platform {

struct ScreenBuffers;

class CameraPicture
{
public:
    explicit CameraPicture(glm::ivec2 size);
    ~CameraPicture();

    glm::ivec2 Size() const { return size; }
    void SetSize(glm::ivec2 wanted) { size = wanted; }

    /// The pixels in graphics memory. Only while something is drawn.
    ScreenBuffers& Buffers();

private:
    glm::ivec2 size;
    std::unique_ptr<ScreenBuffers> buffers;
};

}
