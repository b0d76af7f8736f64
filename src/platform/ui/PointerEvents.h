// What components are told about fingers, the mouse and the keyboard. A component that wants to know derives from
// the handler; events go to the nearest object, from the touched one upward, that has such a component.
#pragma once

#include "platform/Input.h"
#include "platform/SceneObject.h"

namespace platform {

/// One finger, or the mouse. It lives from one touch to the next, and handlers may re-aim it.
struct PointerEvent
{
    int pointer = 0;                 ///< 0 is the first finger or the mouse
    glm::vec2 position{0};           ///< in the window's pixels
    glm::vec2 pressPosition{0};
    glm::vec2 delta{0};              ///< since the last event
    glm::vec2 wheel{0};
    bool isDown = false;
    bool isDragging = false;

    Ref<SceneObject> over;           ///< the frontmost object under it
    Ref<SceneObject> pressed;        ///< who was told of the press
    Ref<SceneObject> clicked;        ///< who gets the click if it ends here
    Ref<SceneObject> dragged;        ///< who gets the drag
};

class PressHandler
{
public:
    virtual ~PressHandler() = default;
    virtual void OnPointerDown(PointerEvent&) {}
    /// Also when the press became a drag or was taken away.
    virtual void OnPointerUp(PointerEvent&) {}
};

class ClickHandler
{
public:
    virtual ~ClickHandler() = default;
    virtual void OnPointerClick(PointerEvent&) = 0;
};

/// All objects from the one under the pointer upward are entered.
class HoverHandler
{
public:
    virtual ~HoverHandler() = default;
    virtual void OnPointerEnter(PointerEvent&) {}
    virtual void OnPointerExit(PointerEvent&) {}
};

class DragHandler
{
public:
    virtual ~DragHandler() = default;
    virtual void OnBeginDrag(PointerEvent&) {}
    virtual void OnDrag(PointerEvent&) {}
    virtual void OnEndDrag(PointerEvent&) {}
};

class WheelHandler
{
public:
    virtual ~WheelHandler() = default;
    virtual void OnScroll(PointerEvent&) = 0;
};

/// What was touched last has the keyboard.
class FocusHandler
{
public:
    virtual ~FocusHandler() = default;
    virtual void OnFocus() {}
    virtual void OnFocusLost() {}
    /// Keys and text. Set `isUsed` if nobody else should get it.
    virtual void OnKeyboard(InputEvent const&, bool& isUsed) { (void)isUsed; }
};

/// The nearest object from this one upward that has such a handler and has it switched on; null if there is none.
template <class Handler>
SceneObject* FindHandler(SceneObject* from)
{
    auto const isHandler = [](auto const& component) {
        return component->IsActiveAndEnabled() && dynamic_cast<Handler*>(component.Get());
    };
    while (from && std::ranges::none_of(from->GetComponents(), isHandler))
        from = from->Parent();
    return from;
}

/// Calls one object's handlers, as in Send(object, &DragHandler::OnDrag, event).
template <class Handler, class... Args>
void Send(SceneObject* object, void (Handler::*call)(Args...), std::type_identity_t<Args>... args)
{
    if (!object)
        return;
    auto const components = std::vector(object->GetComponents().begin(), object->GetComponents().end());
    for (auto const& component : components)
        if (component->IsActiveAndEnabled())
            if (auto* handler = dynamic_cast<Handler*>(component.Get()))
                (handler->*call)(args...);
}

/// Tells the nearest object from this one upward, and returns it.
template <class Handler, class... Args>
SceneObject* SendUp(SceneObject* from, void (Handler::*call)(Args...), std::type_identity_t<Args>... args)
{
    auto* object = FindHandler<Handler>(from);
    Send(object, call, args...);
    return object;
}

}
