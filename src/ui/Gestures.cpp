#include "ui/Gestures.h"

#include "platform/Clock.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Selectable.h"

namespace ziz {

CONTENT_COMPONENT(ButtonEventTrigger)
CONTENT_COMPONENT(UISwipeHandler)

bool ButtonEventTrigger::IsInteractable() const
{
    auto const* button = Object().Get<Selectable>();
    return !button || (button->IsActiveAndEnabled() && button->IsInteractable());
}

float ButtonEventTrigger::Held() const
{
    return float(GetClock().unscaledTime - pressTime);
}

void ButtonEventTrigger::OnPointerDown(PointerEvent& event)
{
    if (event.pointer != 0 || !IsInteractable())
        return;
    state = State::Pressed;
    pressTime = GetClock().unscaledTime;
    onPress.Send();
}

void ButtonEventTrigger::OnPointerUp(PointerEvent& event)
{
    if (event.pointer != 0)
        return;
    auto ended = std::exchange(state, State::Idle);
    if (ended == State::Pressed)
        onRelease.Send(Held());
    else if (ended == State::LongPressed)
        onLongPressRelease.Send(Held());
}

void ButtonEventTrigger::OnUpdate()
{
    if (!IsInteractable())
        return Cancel();
    if (state != State::Pressed || !onLongPress.HasSubscribers() || Held() < longPressDuration)
        return;
    state = State::LongPressed;
    onLongPress.Send();
}

void ButtonEventTrigger::Cancel()
{
    if (std::exchange(state, State::Idle) != State::Idle)
        onCancel.Send();
}

void UISwipeHandler::OnBeginDrag(PointerEvent& event)
{
    beginPosition = event.pressPosition;
    beginTime = GetClock().unscaledTime;
    isSwipe = true;
}

void UISwipeHandler::OnEndDrag(PointerEvent& event)
{
    isSwipe = false;
    if (thresholdSenconds > 0 && GetClock().unscaledTime - beginTime >= thresholdSenconds)
        return;
    auto const* canvas = rect.GetCanvas();
    auto const way = (event.position - beginPosition) / (canvas ? canvas->ScaleFactor() : 1);
    if (longestDistance > 0 && std::max(std::abs(way.x), std::abs(way.y)) > longestDistance)
        return;
    if (std::abs(way.x) >= thresholdDistance)
        (way.x < 0 ? onSwipeLeft : onSwipeRight).Send();
    if (std::abs(way.y) >= thresholdDistance)
        (way.y < 0 ? onSwipeDown : onSwipeUp).Send();
}

}
