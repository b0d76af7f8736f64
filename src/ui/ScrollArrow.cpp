#include "ui/ScrollArrow.h"

#include "platform/ui/Graphic.h"

namespace ziz {

CONTENT_COMPONENT(ScrollArrow)

void ScrollArrow::OnLateUpdate()
{
    constexpr float margin = 10;
    auto const seen = view->rect.LocalRect(), all = view->content ? view->content->RectIn(view->rect) : seen;
    float const hidden[] = {seen.min.x - all.min.x, all.max.x - seen.max.x, all.max.y - seen.max.y, seen.min.y - all.min.y};
    Object().Get<Graphic>()->SetEnabled(view->IsActiveAndEnabled() && hidden[size_t(edge)] > margin);
}

}
