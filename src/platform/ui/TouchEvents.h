// Pointer events as Event<>s, for objects whose classes don't handle them: object.GetOrAdd<TouchEvents>().onClick.
#pragma once

#include "platform/Event.h"
#include "platform/ui/PointerEvents.h"

namespace platform {

class TouchEvents : public Component, public PressHandler, public ClickHandler, public HoverHandler
{
public:
    Event<PointerEvent> onDown, onUp, onClick, onEnter, onExit;

    void OnPointerDown(PointerEvent& event) override { onDown.Send(event); }
    void OnPointerUp(PointerEvent& event) override { onUp.Send(event); }
    void OnPointerClick(PointerEvent& event) override { onClick.Send(event); }
    void OnPointerEnter(PointerEvent& event) override { onEnter.Send(event); }
    void OnPointerExit(PointerEvent& event) override { onExit.Send(event); }
};

/// Apart from the others, since it keeps drags from a list that the object stands in.
class DragEvents : public Component, public DragHandler
{
public:
    Event<PointerEvent> onBegin, onDrag, onEnd;

    void OnBeginDrag(PointerEvent& event) override { onBegin.Send(event); }
    void OnDrag(PointerEvent& event) override { onDrag.Send(event); }
    void OnEndDrag(PointerEvent& event) override { onEnd.Send(event); }
};

}
