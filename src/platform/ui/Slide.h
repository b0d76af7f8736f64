// Which way a slider or a scrollbar runs. Shares go from 0, where it begins, to 1, where it ends.
#pragma once

#include "platform/ui/RectTransform.h"

namespace platform {

ENUM(SlideDirection, LeftToRight, RightToLeft, BottomToTop, TopToBottom)

inline int AxisOf(SlideDirection direction) { return direction >= SlideDirection::BottomToTop ? 1 : 0; }

/// Makes a rectangle cover this part of its parent.
void SetSpan(RectTransform& rect, SlideDirection direction, float from, float to);

/// Where a point of the window is along a rectangle.
float ShareAt(RectTransform const& rect, SlideDirection direction, glm::vec2 pixel);

}
