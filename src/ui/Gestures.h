// What fingers do beyond a click. Put these on the object that is touched.
#pragma once

#include "platform/Event.h"
#include "platform/ui/PointerEvents.h"
#include "platform/ui/Widget.h"

namespace ziz {

/// On a button, for what counts how long it is held. Times are in seconds.
class ButtonEventTrigger : public Component, public PressHandler, public HoverHandler
{
public:
    float longPressDuration = 0.5f;

    Event<> onPress;
    Event<float> onRelease;
    /// The finger left the button, or the button can't be pressed any more.
    Event<> onCancel;
    /// While someone listens, a long press ends with its own release.
    Event<> onLongPress;
    Event<float> onLongPressRelease;

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnPointerExit(PointerEvent&) override { Cancel(); }

private:
    enum class State { Idle, Pressed, LongPressed };

    void OnUpdate() override;
    void OnDisable() override { Cancel(); }
    bool IsInteractable() const;
    float Held() const;
    void Cancel();

    State state = State::Idle;
    double pressTime = 0;

    FIELDS(ButtonEventTrigger, longPressDuration)
};

/// Quick drags, or those of a certain length. A slanted one goes two ways.
class UISwipeHandler : public Widget, public DragHandler
{
public:
    float thresholdSenconds = 1;       ///< 0: it may take any time
    float thresholdDistance = 100;     ///< in units of the canvas
    float longestDistance = 0;         ///< 0: it may go on

    Event<> onSwipeLeft, onSwipeRight, onSwipeDown, onSwipeUp;

    /// Until the drag has ended: a release meanwhile is no tap.
    bool IsSwipe() const { return isSwipe; }

    void OnBeginDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

private:
    glm::vec2 beginPosition{0};
    double beginTime = 0;
    bool isSwipe = false;

    FIELDS(UISwipeHandler, thresholdSenconds, thresholdDistance, longestDistance)
};

}
