#include "platform/ui/Layout.h"

#include "platform/ui/CanvasWalk.h"
#include "platform/ui/Graphic.h"

namespace platform {

LayoutPart::LayoutPart(glm::vec2 size) : Widget(size)
{
    rect.layout.push_back(this);
}

LayoutPart::~LayoutPart()
{
    std::erase(rect.layout, this);
}

LayoutSize Layout::Measure(RectTransform const& rect, int axis)
{
    LayoutSize size{0, 0, 0};
    int best[] = {-1, -1, -1};
    float LayoutSize::*const members[] = {&LayoutSize::min, &LayoutSize::preferred, &LayoutSize::flexible};
    auto const hear = [&](LayoutSize const& asked, int priority) {
        for (int i = 0; i < 3; ++i)
        {
            float const value = asked.*members[i];
            if (value < 0 || priority < best[i])
                continue;
            size.*members[i] = priority == best[i] ? std::max(size.*members[i], value) : value;
            best[i] = priority;
        }
    };

    if (rect.graphic && rect.graphic->IsEnabled())
        hear(rect.graphic->Measure(axis), 0);
    for (auto const* part : rect.layout)
        if (part->IsEnabled())
            hear(part->Measure(axis), part->Priority());
    size.preferred = std::max(size.min, size.preferred);
    return size;
}

void Layout::Rebuild(RectTransform& rect)
{
    CanvasWalk::Rebuild(rect);
}

}
