#include "platform/ui/Slide.h"

namespace platform {

static float Directed(SlideDirection direction, float share)
{
    bool const isReversed = direction == SlideDirection::RightToLeft || direction == SlideDirection::TopToBottom;
    return isReversed ? 1 - share : share;
}

void SetSpan(RectTransform& rect, SlideDirection direction, float from, float to)
{
    auto const [lower, upper] = std::minmax({Directed(direction, from), Directed(direction, to)});
    auto min = rect.AnchorMin(), max = rect.AnchorMax();
    min[AxisOf(direction)] = lower;
    max[AxisOf(direction)] = upper;
    rect.SetAnchors(min, max);
}

float ShareAt(RectTransform const& rect, SlideDirection direction, glm::vec2 pixel)
{
    int const axis = AxisOf(direction);
    auto const area = rect.LocalRect();
    float const length = area.Size()[axis];
    return length > 0 ? Directed(direction, (rect.ToLocal(pixel)[axis] - area.min[axis]) / length) : 0;
}

}
