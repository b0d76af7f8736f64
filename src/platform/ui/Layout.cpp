#include "platform/ui/Layout.h"

#include "platform/ui/Canvas.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Control.h"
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
    rect.MarkLayout();
    Layout().Settle({&rect, rect.ParentRect(), CanvasGroup::AllowsInput(rect.Parent())});
}

/// What one layout does may make others out of date, but that comes to rest soon.
void Layout::Settle(Start const& first)
{
    constexpr int MostRounds = 10;
    Visit(first.rect->Object(), first.parent, nullptr, first.isAllowed);
    for (int round = 0; round < MostRounds && !stale.empty(); ++round)
        for (auto const& [rect, parent, isAllowed] : std::exchange(stale, {}))
        {
            Arrange(*rect, 0);
            Arrange(*rect, 1);
            Visit(rect->Object(), parent, nullptr, isAllowed);
        }
}

/// Puts everything in its place from the top down, and notes which layouts are out of date. Layouts that stand
/// in each other are done together: `top` is the outermost of them.
void Layout::Visit(SceneObject& object, Rect const& parent, Start const* top, bool isAllowed)
{
    if (!object.IsActive())
        return;
    auto* rect = object.transform.rect;
    if (!rect)
        return VisitChildren(object, parent, nullptr, isAllowed);

    rect->PlaceIn(parent);
    Start const self{rect, parent, isAllowed};
    if (rect->group && rect->group->IsEnabled())
        isAllowed = rect->group->Allows(isAllowed);
    if (rect->control)
        rect->control->Prepare(isAllowed);

    if (!top && !rect->layout.empty())
        top = &self;
    if (rect->TakeNeedsLayout() && top && (stale.empty() || stale.back().rect != top->rect))
        stale.push_back(*top);
    VisitChildren(object, rect->rect, rect->layout.empty() ? nullptr : top, isAllowed);
}

/// By number, since a control may add children.
void Layout::VisitChildren(SceneObject& object, Rect const& parent, Start const* top, bool isAllowed)
{
    auto const& children = object.GetChildren();
    for (size_t i = 0; i < children.size(); ++i)
        Visit(*children[i], parent, top, isAllowed);
}

void Layout::Arrange(RectTransform& rect, int axis)
{
    if (rect.layout.empty())
        return;
    auto const arrange = [&](auto method) {
        for (auto* part : rect.layout)
            if (part->IsActiveAndEnabled())
                (part->*method)(axis);
    };
    arrange(&LayoutPart::FitSelf);
    arrange(&LayoutPart::ArrangeChildren);
    for (auto const& child : rect.Object().GetChildren())
        if (child->IsActive() && child->transform.rect)
            Arrange(*child->transform.rect, axis);
}

}
