#include "platform/ui/CanvasWalk.h"

#include "platform/Frame.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/CanvasGroup.h"

namespace platform {

void CanvasWalk::Run(Visit const& visit)
{
    for (auto const* canvas : Canvas::Layers())
        CanvasWalk(visit).Go(canvas->Object(), StateAbove(canvas->Object()), true);
}

void CanvasWalk::Enter(SceneObject const& object, WidgetState& state)
{
    state.toPixels = state.toPixels * ToParent(object.transform);
    auto const* rect = object.transform.rect;
    if (rect && rect->canvas && rect->canvas->IsRoot())
        state.resolution = object.transform.localScale.x;
    auto const* group = rect ? rect->group : nullptr;
    if (!group || !group->IsEnabled())
        return;
    state.alpha = group->alpha * (group->ignoreParentGroups ? 1 : state.alpha);
    state.blocksTouches = group->blocksTouches && (state.blocksTouches || group->ignoreParentGroups);
}

/// A canvas with an order of its own is not cut off by the masks around it.
WidgetState CanvasWalk::StateAbove(SceneObject const& object)
{
    auto const* parent = object.Parent();
    if (!parent)
        return {.clip = {{0, 0}, GetFrame().size}};
    auto state = StateAbove(*parent);
    Enter(*parent, state);
    return state;
}

void CanvasWalk::Go(SceneObject const& object, WidgetState state, bool isStart) const
{
    auto* rect = object.transform.rect;
    if (!object.IsActive() || (rect && rect->canvas && !isStart && (rect->canvas->overrideSorting || !rect->canvas->IsEnabled())))
        return;

    Enter(object, state);
    if (rect)
        visit(*rect, state);
    if (rect && rect->mask && rect->mask->IsEnabled())
        state.clip = state.clip & state.toPixels.Bounds(rect->rect);
    for (auto const& child : object.GetChildren())
        Go(*child, state);
}

}
