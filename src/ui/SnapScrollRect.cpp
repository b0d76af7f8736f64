#include "ui/SnapScrollRect.h"

#include "platform/Clock.h"

#include <glm/geometric.hpp>

namespace ziz {

CONTENT_COMPONENT(SnapScrollRect)

glm::vec2 SnapScrollRect::WayTo(SceneObject const& target) const
{
    auto const way = rect.LocalRect().Center() - rect.ToLocal(target.transform.rect->WorldRect().Center());
    return way * glm::vec2(horizontal, vertical);
}

void SnapScrollRect::Snap(Ref<SceneObject> target)
{
    snapTarget = std::move(target);
    resting = nullptr;
    StopMovement();
}

void SnapScrollRect::OnBeginDrag(PointerEvent& event)
{
    isHeld = true;
    ScrollRect::OnBeginDrag(event);
}

void SnapScrollRect::OnEndDrag(PointerEvent& event)
{
    isHeld = false;
    ScrollRect::OnEndDrag(event);
    Ref<SceneObject> nearest;
    for (auto const& target : snapTargets)
        if (target && target->IsActive() && (!nearest || glm::length(WayTo(*target)) < glm::length(WayTo(*nearest))))
            nearest = target;
    Snap(nearest);
}

void SnapScrollRect::OnLateUpdate()
{
    ScrollRect::OnLateUpdate();
    if (isHeld)
        return;
    if (resting)
        content->SetAnchoredPosition(content->AnchoredPosition() + WayTo(*resting));
    if (!snapTarget)
        return;
    auto const way = WayTo(*snapTarget);
    bool const isNear = glm::length(way) < fitRange;
    float const share = isNear ? 1 : std::min(1.0f, smoothness * GetClock().unscaledDelta);
    content->SetAnchoredPosition(content->AnchoredPosition() + way * share);
    if (!isNear)
        return;
    resting = std::exchange(snapTarget, nullptr);
    onSnap.Send(resting);
}

}
