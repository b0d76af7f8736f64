#include "platform/ui/ScrollRect.h"

#include "platform/Clock.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/LayoutElement.h"
#include "platform/ui/LayoutGroups.h"
#include "platform/ui/Look.h"

#include <glm/vector_relational.hpp>

namespace platform {

SceneObject& ScrollRect::Content()
{
    Dress();
    return content->Object();
}

void ScrollRect::MakeLook()
{
    if (!content)
    {
        Look::GiveBackground(Object(), Look::RoundedBox(), Look::Panel);
        viewport = Look::AddFilling(Object(), "Viewport");
        viewport->Object().Add<Mask>();
        content = Look::AddFilling(viewport->Object(), "Content");
        PrepareContent();
    }
    Look::GiveBackground(Object(), nullptr, {0, 0, 0, 0});  // unseen, but it can be dragged between its rows, too
    FollowBar(horizontalScrollbar, 0);
    FollowBar(verticalScrollbar, 1);
    ShowOnBars();
}

void ScrollRect::PrepareContent()
{
    content->SetAnchors({0, 1}, {1, 1});
    content->SetPivot({0.5f, 1});
    content->SetSizeDelta({0, 0});
    auto& column = content->Object().Add<VerticalLayoutGroup>();
    column.padding = {16, 16, 16, 16};
    column.spacing = 16;
    column.controlWidth = column.expandWidth = true;
    content->Object().Add<ContentSizeFitter>().vertical = SizeFit::Preferred;
    horizontal = false;
}

void ScrollRect::FollowBar(Ref<Scrollbar> const& bar, int axis)
{
    if (bar)
        bar->onValueChanged.Subscribe(*this, [this, axis](float value) { SetNormalizedPosition(axis, value); });
}

/// In the view's space. Content that is smaller counts as large as the view, around its own pivot.
Rect ScrollRect::ContentArea() const
{
    auto const view = View().LocalRect();
    auto area = content->RectIn(View());
    glm::vec2 const missing = glm::max(view.Size() - area.Size(), glm::vec2(0));
    area.min -= missing * content->Pivot();
    area.max += missing * (1.0f - content->Pivot());
    return area;
}

/// How far the content would have to move back to cover the view again.
glm::vec2 ScrollRect::Excess(glm::vec2 moved) const
{
    glm::vec2 excess{0};
    if (movement == ScrollMovement::Free)
        return excess;

    constexpr float Tolerance = 0.001f;
    auto const view = View().LocalRect();
    auto const area = ContentArea();
    for (int axis = 0; axis < 2; ++axis)
    {
        if (!(axis == 0 ? horizontal : vertical))
            continue;
        float const before = view.min[axis] - area.min[axis] - moved[axis];
        float const behind = view.max[axis] - area.max[axis] - moved[axis];
        if (before < -Tolerance)
            excess[axis] = before;
        else if (behind > Tolerance)
            excess[axis] = behind;
    }
    return excess;
}

void ScrollRect::MoveContent(glm::vec2 position)
{
    auto const before = content->AnchoredPosition();
    if (!horizontal)
        position.x = before.x;
    if (!vertical)
        position.y = before.y;
    if (isLocked || position == before)
        return;
    content->SetAnchoredPosition(position);
    onValueChanged.Send(NormalizedPosition());
}

glm::vec2 ScrollRect::NormalizedPosition() const
{
    if (!content)
        return {0, 1};
    auto const view = View().LocalRect();
    auto const area = ContentArea();
    glm::vec2 const hidden = area.Size() - view.Size(), before = view.min - area.min;
    auto const share = [&](int axis) {
        constexpr float Tolerance = 0.001f;
        return hidden[axis] > Tolerance ? before[axis] / hidden[axis] : before[axis] > Tolerance ? 1.0f : 0.0f;
    };
    return {share(0), share(1)};
}

void ScrollRect::SetNormalizedPosition(glm::vec2 position)
{
    SetNormalizedPosition(0, position.x);
    SetNormalizedPosition(1, position.y);
}

void ScrollRect::SetNormalizedPosition(int axis, float position)
{
    if (!content)
        return;
    auto& later = awaited[size_t(axis)];
    later.reset();
    if (!Object().IsActive())
    {
        later = position;
        return;
    }
    Layout::Rebuild(*content);
    auto const view = View().LocalRect();
    auto const area = ContentArea();
    auto moved = content->AnchoredPosition();
    moved[axis] += view.min[axis] - area.min[axis] - position * (area.Size()[axis] - view.Size()[axis]);
    velocity[axis] = 0;
    MoveContent(moved);
    ShowOnBars();
}

/// A bar beside content that is seen whole would only look as if there were more.
void ScrollRect::ShowOnBars()
{
    constexpr float whole = 0.999f;
    if (!content || (!horizontalScrollbar && !verticalScrollbar))
        return;
    auto const share = View().Size() / glm::max(ContentArea().Size(), glm::vec2(1));
    auto const position = NormalizedPosition();
    for (int axis = 0; axis < 2; ++axis)
        if (auto const& bar = axis == 0 ? horizontalScrollbar : verticalScrollbar)
        {
            bar->SetActive(share[axis] < whole);
            bar->SetHandleSize(share[axis]);
            bar->SetValueWithoutNotify(position[axis]);
        }
}

void ScrollRect::OnBeginDrag(PointerEvent& event)
{
    if (!content)
        return;
    isDragging = true;
    velocity = {0, 0};
    grabbedAt = View().ToLocal(event.position);
    contentStart = lastPosition = content->AnchoredPosition();
}

/// The farther it is out, the less it follows.
static float Stretch(float excess, float view)
{
    return view > 0 ? std::copysign((1 - 1 / (std::abs(excess) * 0.55f / view + 1)) * view, excess) : 0;
}

void ScrollRect::OnDrag(PointerEvent& event)
{
    if (!isDragging || !content)
        return;
    auto position = contentStart + View().ToLocal(event.position) - grabbedAt;
    auto const excess = Excess(position - content->AnchoredPosition());
    position += excess;
    auto const view = View().Size(), whole = ContentArea().Size();
    for (int axis : {0, 1})
        if (movement == ScrollMovement::Elastic && whole[axis] > view[axis] + 0.001f)  // what is seen whole stays where it is
            position[axis] -= Stretch(excess[axis], view[axis]);
    MoveContent(position);
}

void ScrollRect::OnEndDrag(PointerEvent&)
{
    isDragging = false;
}

void ScrollRect::OnDisable()
{
    isDragging = false;
    velocity = {0, 0};
}

void ScrollRect::OnScroll(PointerEvent& event)
{
    if (!content)
        return;
    // A plain wheel also moves what only goes sideways.
    glm::vec2 turn = -event.wheel;
    if (!vertical && turn.x == 0)
        turn.x = -turn.y;
    auto const position = content->AnchoredPosition() + turn * wheelStep;
    MoveContent(movement == ScrollMovement::Free ? position : position + Excess(position - content->AnchoredPosition()));
}

void ScrollRect::OnLateUpdate()
{
    float const seconds = float(GetClock().unscaledDelta);
    if (!content || seconds <= 0)
        return;

    for (int axis : {0, 1})
        if (auto const later = awaited[size_t(axis)])
            SetNormalizedPosition(axis, *later);

    auto const position = content->AnchoredPosition();
    if (isDragging && inertia)
        velocity = glm::mix(velocity, (position - lastPosition) / seconds, std::min(1.0f, seconds * 10));
    else if (!isDragging)
        Glide(seconds);
    lastPosition = content->AnchoredPosition();
    ShowOnBars();
}

/// A spring that comes to rest without swinging.
static void SpringTo(float& position, float& velocity, float target, float time, float seconds)
{
    float const strength = 2 / std::max(time, 0.0001f);
    float const way = position - target;
    float const push = (velocity + strength * way) * seconds;
    float const fading = std::exp(-strength * seconds);
    velocity = (velocity - strength * push) * fading;
    position = target + (way + push) * fading;
}

void ScrollRect::Glide(float seconds)
{
    constexpr float Slowest = 1;
    auto const excess = Excess();
    if (excess == glm::vec2(0) && velocity == glm::vec2(0))
        return;

    auto position = content->AnchoredPosition();
    for (int axis = 0; axis < 2; ++axis)
    {
        if (movement == ScrollMovement::Elastic && excess[axis] != 0)
        {
            float const target = position[axis] + excess[axis];
            SpringTo(position[axis], velocity[axis], target, elasticity, seconds);
            if (std::abs(velocity[axis]) < Slowest && std::abs(position[axis] - target) < 0.5f)
                position[axis] = target, velocity[axis] = 0;
            continue;
        }
        velocity[axis] = inertia ? velocity[axis] * std::pow(decelerationRate, seconds) : 0;
        if (std::abs(velocity[axis]) < Slowest)
            velocity[axis] = 0;
        position[axis] += velocity[axis] * seconds;
    }
    if (movement == ScrollMovement::Clamped)
        position += Excess(position - content->AnchoredPosition());
    MoveContent(position);
}

}
