#include "ui/FitForScreen.h"

#include "platform/ui/Canvas.h"

namespace ziz {

CONTENT_COMPONENT(FitForScreen)

void FitForScreen::OnLateUpdate()
{
    auto const& parent = *rect.Parent();
    auto const screen = rect.GetCanvas()->Area();
    auto const corner = parent.ToLocal(screen.min), other = parent.ToLocal(screen.max), origin = parent.LocalRect().min;
    rect.SetAnchors({0, 0});
    rect.SetOffsets(glm::min(corner, other) - origin, glm::max(corner, other) - origin);
}

}
