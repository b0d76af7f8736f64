// Turns what the person at the screen does into events for widgets.
#pragma once

#include "platform/Event.h"
#include "platform/ui/PointerEvents.h"
#include "platform/ui/RectTransform.h"

namespace platform {

class UiInput
{
public:
    static UiInput& Get();

    /// While it is off, touches and keys do nothing, and running presses and drags end without a click.
    void SetEnabled(bool wanted) { enabled = wanted; }
    bool IsEnabled() const { return enabled; }

    /// Off: while one finger is down, others do nothing. On for screens that are played with several.
    bool multiTouch = false;

    /// After a click, with the object that has got it; not for a control that is switched off.
    Event<Ref<SceneObject>> onClicked;

    /// Whether a touch here would be the second of two quick ones, and not meant for what has come up below the first.
    bool IsEcho(glm::vec2 pixel) const;

    /// Everything that can be touched at this point of the window, front to back.
    std::vector<RectTransform*> HitsAt(glm::vec2 pixel) const;

    /// Who gets keys and text; null if nobody.
    SceneObject* Focus() const { return focus.Get(); }
    void SetFocus(SceneObject* object);

    /// How far a finger may wander before its press becomes a drag, as a share of the window's shorter side.
    float dragDistance = 0.014f;

    /// A frame's events. Those that were used up are gone afterwards.
    void Run(std::vector<InputEvent>& events);

private:
    /// True if the event is used up.
    bool Handle(InputEvent const& event);
    bool HandleKeyboard(InputEvent const& input);
    bool IsOtherDown(int pointer) const;
    void Press(PointerEvent& event);
    void Move(PointerEvent& event);
    void Release(PointerEvent& event, bool isClick);
    void Hover(PointerEvent& event, SceneObject* over);
    void ReleaseAll();
    SceneObject* FrontAt(glm::vec2 pixel) const;

    bool enabled = true;
    std::map<int, PointerEvent> pointers;
    Ref<SceneObject> focus;

    struct
    {
        Ref<SceneObject> object;
        glm::vec2 position{0};
        double time = -1;
    } lastClick;
};

}
