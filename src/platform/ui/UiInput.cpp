#include "platform/ui/UiInput.h"

#include "platform/Clock.h"
#include "platform/Frame.h"
#include "platform/IsBelow.h"
#include "platform/Log.h"
#include "platform/ui/CanvasWalk.h"
#include "platform/ui/Selectable.h"

#include <glm/geometric.hpp>

namespace platform {

UiInput& UiInput::Get()
{
    static UiInput input;
    return input;
}

static bool IsHit(SeenWidget const& widget, glm::vec2 pixel)
{
    auto const& [rect, state] = widget;
    auto const* graphic = rect->GetGraphic();
    return graphic && graphic->IsEnabled() && graphic->IsTouchable() && state.blocksTouches && state.clip.Contains(pixel)
        && graphic->IsHit(state.toPixels.Inverse()(pixel));
}

/// How far a finger is from the middle of a control that it may have missed by a little; none if it is not meant.
static std::optional<float> DistanceTo(SeenWidget const& widget, glm::vec2 pixel)
{
    constexpr glm::vec2 SmallestArea{110};
    auto const& [rect, state] = widget;
    auto const* control = dynamic_cast<Selectable const*>(rect->GetControl());
    if (!control || !control->IsEnabled() || !state.isAllowed || !state.blocksTouches || !state.clip.Contains(pixel))
        return std::nullopt;
    Rect const own = rect->LocalRect();
    glm::vec2 const size = glm::max(own.Size(), SmallestArea), point = state.toPixels.Inverse()(pixel);
    if (!Rect::At(own.Center() - size * 0.5f, size).Contains(point))
        return std::nullopt;
    return glm::distance(point, own.Center());
}

std::vector<RectTransform*> UiInput::HitsAt(glm::vec2 pixel) const
{
    std::vector<RectTransform*> hits;
    for (auto const& widget : CanvasWalk::Run())
        if (IsHit(widget, pixel))
            hits.push_back(widget.rect);
    std::ranges::reverse(hits);
    return hits;
}

/// What is hit, unless that does nothing and a small control in front of it is near.
SceneObject* UiInput::FrontAt(glm::vec2 pixel) const
{
    auto const& seen = CanvasWalk::Run();
    auto const hit = std::find_if(seen.rbegin(), seen.rend(), [&](auto const& widget) { return IsHit(widget, pixel); });
    auto* front = hit == seen.rend() ? nullptr : &hit->rect->Object();
    if (FindHandler<PressHandler>(front))
        return front;

    float nearest = std::numeric_limits<float>::max();
    for (auto widget = seen.rbegin(); widget != hit; ++widget)
        if (auto const distance = DistanceTo(*widget, pixel); distance && *distance < nearest)
        {
            nearest = *distance;
            front = &widget->rect->Object();
        }
    return front;
}

void UiInput::SetFocus(SceneObject* object)
{
    if (focus == object)
        return;
    auto const before = std::exchange(focus, object);
    Send(before.Get(), &FocusHandler::OnFocusLost);
    Send(focus.Get(), &FocusHandler::OnFocus);
}

/// A mouse moves many times in a frame: only where it ended matters.
static bool IsOutdated(std::span<InputEvent const> events, InputEvent const& event)
{
    if (event.kind != InputKind::PointerMove || &event == &events.back())
        return false;
    auto const& next = *(&event + 1);
    return next.kind == InputKind::PointerMove && next.pointer == event.pointer;
}

void UiInput::Run(std::vector<InputEvent>& events)
{
    if (!enabled)
        ReleaseAll();

    std::vector<InputEvent> unused;
    for (auto const& event : events)
        try
        {
            if (IsOutdated(events, event) || !Handle(event))
                unused.push_back(event);
        }
        catch (...)
        {
            LogException(std::current_exception(), "input");
        }
    events = std::move(unused);
}

bool UiInput::Handle(InputEvent const& input)
{
    auto const pointerAt = [&]() -> PointerEvent& {
        auto& event = pointers[input.pointer];
        event.pointer = input.pointer;
        event.delta = event.isDown ? input.position - event.position : glm::vec2(0);
        event.position = input.position;
        return event;
    };
    bool const isEnd = input.kind == InputKind::PointerUp || input.kind == InputKind::PointerCancel;
    if (!enabled && !isEnd)
        return false;

    switch (input.kind)
    {
    case InputKind::PointerDown:
        if (multiTouch || !IsOtherDown(input.pointer))
            Press(pointerAt());
        return false;
    case InputKind::PointerMove:
        Move(pointerAt());
        return false;
    case InputKind::PointerUp:
    case InputKind::PointerCancel:
        Release(pointerAt(), enabled && input.kind == InputKind::PointerUp);
        return false;
    case InputKind::Wheel:
    {
        auto& event = pointerAt();
        event.wheel = input.wheel;
        SendUp(FrontAt(event.position), &WheelHandler::OnScroll, event);
        return false;
    }
    case InputKind::KeyDown:
    case InputKind::KeyUp:
    case InputKind::Text:
    case InputKind::Composition:
        return HandleKeyboard(input);
    case InputKind::FocusLost:
        ReleaseAll();
        return false;
    default:
        return false;
    }
}

bool UiInput::HandleKeyboard(InputEvent const& input)
{
    bool isUsed = false;
    Send(focus.Get(), &FocusHandler::OnKeyboard, input, isUsed);
    return isUsed;
}

bool UiInput::IsOtherDown(int pointer) const
{
    return std::ranges::any_of(pointers, [&](auto const& one) { return one.first != pointer && one.second.isDown; });
}

/// A touch has come at some time in the last frame, which is a long one when a window opens.
bool UiInput::IsEcho(glm::vec2 pixel) const
{
    constexpr double soon = 0.3;
    constexpr float near = 0.05f;
    auto const window = GetFrame().size;
    auto const& clock = GetClock();
    return clock.unscaledTime - clock.unscaledDelta - lastClick.time < soon
        && glm::distance(pixel, lastClick.position) < near * float(std::min(window.x, window.y))
        && FindHandler<ClickHandler>(FrontAt(pixel)) != lastClick.object.Get();
}

void UiInput::Press(PointerEvent& event)
{
    auto* const over = FrontAt(event.position);
    Hover(event, over);
    event.isDown = true;
    event.isDragging = false;
    event.pressPosition = event.position;
    event.clicked = IsEcho(event.position) ? nullptr : FindHandler<ClickHandler>(over);
    event.dragged = FindHandler<DragHandler>(over);
    SetFocus(FindHandler<FocusHandler>(over));
    event.pressed = SendUp(over, &PressHandler::OnPointerDown, event);
}

void UiInput::Move(PointerEvent& event)
{
    Hover(event, FrontAt(event.position));
    if (!event.isDown || !event.dragged)
        return;

    auto const window = GetFrame().size;
    float const wandered = glm::distance(event.position, event.pressPosition);
    if (!event.isDragging && wandered >= dragDistance * float(std::min(window.x, window.y)))
    {
        event.isDragging = true;
        Send(event.dragged.Get(), &DragHandler::OnBeginDrag, event);
        if (event.pressed != event.dragged)
        {
            Send(event.pressed.Get(), &PressHandler::OnPointerUp, event);
            event.clicked = nullptr;
        }
    }
    if (event.isDragging)
        Send(event.dragged.Get(), &DragHandler::OnDrag, event);
}

void UiInput::Release(PointerEvent& event, bool isClick)
{
    if (!std::exchange(event.isDown, false))
        return;
    Send(event.pressed.Get(), &PressHandler::OnPointerUp, event);
    if (isClick && event.clicked && FindHandler<ClickHandler>(FrontAt(event.position)) == event.clicked.Get())
    {
        lastClick = {event.clicked, event.position, GetClock().unscaledTime};
        auto const* control = event.clicked->Get<Selectable>();
        bool const isAnswered = !control || control->IsInteractable();  // the answer may switch it off
        Send(event.clicked.Get(), &ClickHandler::OnPointerClick, event);
        if (isAnswered)
            onClicked.Send(event.clicked);
    }
    if (std::exchange(event.isDragging, false))
        Send(event.dragged.Get(), &DragHandler::OnEndDrag, event);
    event.pressed = event.clicked = event.dragged = nullptr;

    // The first one may be a mouse, which stays where it is.
    if (event.pointer > 0)
        Hover(event, nullptr);
}

void UiInput::ReleaseAll()
{
    for (auto& [number, event] : pointers)
    {
        Release(event, false);
        Hover(event, nullptr);
    }
}

/// From `object` upward, as far as `other` is not below it too.
static std::vector<Ref<SceneObject>> ChainAside(SceneObject* object, SceneObject* other)
{
    std::vector<Ref<SceneObject>> chain;
    for (; object && !IsBelow(other, *object); object = object->Parent())
        chain.push_back(object);
    return chain;
}

void UiInput::Hover(PointerEvent& event, SceneObject* over)
{
    auto* const before = std::exchange(event.over, over).Get();
    if (before == over)
        return;

    auto const left = ChainAside(before, over), entered = ChainAside(over, before);
    for (auto const& object : left)
        Send(object.Get(), &HoverHandler::OnPointerExit, event);
    for (auto const& object : entered)
        Send(object.Get(), &HoverHandler::OnPointerEnter, event);
}

}
