#include "platform/world/CameraPicture.h"

#include "platform/world/WorldFrame.h"
#include "platform/world/render/ScreenBuffers.h"

#include <glm/common.hpp>

namespace platform {

CameraPicture::CameraPicture(glm::ivec2 size) : size(size) {}

CameraPicture::~CameraPicture() = default;

ScreenBuffers& CameraPicture::Buffers()
{
    auto const wanted = glm::max(size, glm::ivec2(1));
    if (auto const quality = WorldFrame::Quality(); !buffers || buffers->size != wanted || buffers->quality != quality)
        buffers = std::make_unique<ScreenBuffers>(wanted, quality);
    return *buffers;
}

}
