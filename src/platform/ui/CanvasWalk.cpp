#include "platform/ui/CanvasWalk.h"

#include "platform/Frame.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Control.h"
#include "platform/ui/Layout.h"

#include <glm/geometric.hpp>

namespace platform {

std::vector<SeenWidget> const& CanvasWalk::Run()
{
    static CanvasWalk walk;
    std::vector<Start> layers;
    for (auto const* canvas : Canvas::Layers())
        layers.push_back(StartAt(canvas->Object()));
    walk.Go(layers);
    return walk.seen;
}

void CanvasWalk::Rebuild(RectTransform& rect)
{
    rect.MarkLayout();
    CanvasWalk().Go({StartAt(rect.Object())});
}

/// What one layout does may make others out of date, but that comes to rest soon.
void CanvasWalk::Go(std::vector<Start> const& starts)
{
    constexpr int MostRounds = 10;
    for (int round = 0; round < MostRounds; ++round)
    {
        seen.clear();
        stale.clear();
        for (auto const& start : starts)
            Visit(start, nullptr, true);
        if (stale.empty())
            return;
        for (auto* object : stale)
            for (int axis : {0, 1})
                Arrange(*object->transform.rect, axis);
    }
}

/// A layer of its own is not cut off by the masks around it.
CanvasWalk::Start CanvasWalk::StartAt(SceneObject& object)
{
    auto* const parent = object.Parent();
    if (!parent)
        return {&object, {.clip = {{0, 0}, GetFrame().size}}, {}};

    auto start = StartAt(*parent);
    if (auto const* rect = parent->transform.rect)
        start.parent = rect->LocalRect();
    Enter(*parent, start.state);
    start.object = &object;
    return start;
}

void CanvasWalk::Enter(SceneObject const& object, WidgetState& state)
{
    state.toPixels = state.toPixels * ToParent(object.transform);
    auto const* rect = object.transform.rect;
    if (rect && (rect->zoom != 1 || rect->shift != glm::vec2(0)))
        state.toPixels = state.toPixels * Affine{{rect->zoom, 0}, {0, rect->zoom}, rect->shift + rect->rect.Center() * (1 - rect->zoom)};
    if (rect && rect->canvas && rect->canvas->IsRoot())
        state.resolution = object.transform.localScale.x;
    if (!rect || !rect->group || !rect->group->IsEnabled())
        return;

    auto const& group = *rect->group;
    state.alpha = group.alpha * (group.ignoreParentGroups ? 1 : state.alpha);
    state.blocksTouches = group.blocksTouches && (state.blocksTouches || group.ignoreParentGroups);
    state.isAllowed = group.interactable && (state.isAllowed || group.ignoreParentGroups);
}

void CanvasWalk::Visit(Start const& from, Start const* top, bool isStart)
{
    auto& object = *from.object;
    auto* const rect = object.transform.rect;
    if (!object.IsActive() || (rect && rect->canvas && !isStart && (rect->canvas->overrideSorting || !rect->canvas->IsEnabled())))
        return;

    if (rect)
        rect->PlaceIn(from.parent);
    Start at = from;
    Enter(object, at.state);
    if (!rect)
        return VisitChildren(at, nullptr, at.parent);

    if (rect->control)
        rect->control->Prepare(at.state.isAllowed);
    if (!top && !rect->layout.empty())
        top = &from;
    if (rect->TakeNeedsLayout() && top && (stale.empty() || stale.back() != top->object))
        stale.push_back(top->object);
    seen.push_back({rect, at.state});
    if (rect->mask && rect->mask->IsEnabled())
    {
        auto const frame = at.state.toPixels.Bounds(rect->rect);
        at.state.clip = at.state.clip & frame;
        if (rect->mask->cut > 0)
            at.state.cut = {frame, rect->mask->cut * glm::length(at.state.toPixels.x)};
    }
    VisitChildren(at, rect->layout.empty() ? nullptr : top, rect->rect);
}

/// By number, since a control may add children.
void CanvasWalk::VisitChildren(Start const& at, Start const* top, Rect const& area)
{
    auto const& children = at.object->GetChildren();
    for (size_t i = 0; i < children.size(); ++i)
        Visit({children[i].Get(), at.state, area}, top);
}

void CanvasWalk::Arrange(RectTransform& rect, int axis)
{
    if (rect.layout.empty())
        return;
    auto const tell = [&](auto method) {
        for (auto* part : rect.layout)
            if (part->IsActiveAndEnabled())
                (part->*method)(axis);
    };
    tell(&LayoutPart::FitSelf);
    tell(&LayoutPart::ArrangeChildren);
    for (auto const& child : rect.Object().GetChildren())
        if (child->IsActive() && child->transform.rect)
            Arrange(*child->transform.rect, axis);
}

}
