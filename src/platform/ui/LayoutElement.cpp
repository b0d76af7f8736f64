#include "platform/ui/LayoutElement.h"

namespace platform {

void ContentSizeFitter::FitSelf(int axis)
{
    auto const fit = axis == 0 ? horizontal : vertical;
    if (fit == SizeFit::Free)
        return;
    auto const asked = Layout::Measure(rect, axis);
    auto size = rect.Size();
    size[axis] = fit == SizeFit::Min ? asked.min : asked.preferred;
    if (axis == 0 && widest > 0)
        size.x = std::min(size.x, widest);
    rect.SetSize(size);
}

LayoutSize PreferredSizeCopy::Measure(int axis) const
{
    if (!source || !(axis == 0 ? horizontal : vertical))
        return {};
    return {.preferred = std::clamp(Layout::Measure(*source, axis).preferred, smallest[axis], largest[axis]) + padding[axis]};
}

void PreferredSizeCopy::FitSelf(int axis)
{
    auto size = rect.Size();
    if (float const wanted = Measure(axis).preferred; wanted >= 0)
        size[axis] = wanted;
    rect.SetSize(size);
}

/// The other one may be anywhere, so that its layout isn't this one's.
void PreferredSizeCopy::OnLateUpdate()
{
    glm::vec2 const wanted(Measure(0).preferred, Measure(1).preferred);
    if (std::exchange(known, wanted) != wanted)
        rect.MarkLayout();
}

}
