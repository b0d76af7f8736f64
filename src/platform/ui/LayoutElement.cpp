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

}
