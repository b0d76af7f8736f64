#include "platform/world/WorldImage.h"

#include "platform/world/render/ScreenBuffers.h"

namespace platform {

void WorldImage::Draw(DrawList& list, Rect const& area, Color const& shown)
{
    if (!camera)
        return;
    auto const size = glm::ivec2(rect.WorldRect().Size());
    if (!camera->target)
        camera->target = std::make_shared<CameraPicture>(size);
    camera->target->SetSize(size);
    list.DrawTexture(camera->target->Buffers().result.texture, area, shown);
}

}
