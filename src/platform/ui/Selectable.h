// The base of everything that can be pressed: it looks pressed, or disabled, when it is.
#pragma once

#include "platform/content/Tween.h"
#include "platform/graphics/Sprite.h"
#include "platform/ui/Control.h"
#include "platform/ui/Graphic.h"

namespace platform {

enum class SelectionState : uint8_t { Normal, Highlighted, Pressed, Selected, Disabled };

class Selectable : public Control, public PressHandler, public HoverHandler, public FocusHandler
{
public:
    using Control::Control;

    /// Its own switch, and whether the groups around it let it take input too.
    bool IsInteractable() const;
    void SetInteractable(bool wanted);

    /// Held down, with the pointer over it.
    bool IsPressed() const { return isDown && isOver; }
    SelectionState State() const;
    virtual void ShowState(SelectionState state);

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnPointerEnter(PointerEvent& event) override;
    void OnPointerExit(PointerEvent& event) override;

    /// What its state is shown on. If it is none, the first graphic on the object or below it.
    Ref<Graphic> targetGraphic;
    Color pressedTint{0.7f, 0.7f, 0.7f, 1};
    Color disabledTint{0.6f, 0.6f, 0.6f, 0.6f};
    std::shared_ptr<Sprite const> disabledSprite;    ///< what the target graphic then shows, if it is an image

    /// White texts and icons on it, and their colours while it can be pressed and while not.
    std::vector<Ref<Graphic>> inked;
    Color ink = White, disabledInk = White;

    float pressedZoom = 1;           ///< how large it is while it is held down

protected:
    virtual Color const& Ink() const { return ink; }
    void MakeLook() override;
    void OnAllowed() override { ShowState(State()); }
    void OnDisable() override;

private:
    void ZoomTo(float wanted);

    float zoomed = 1;
    Tween zooming;
    bool interactable = true;
    bool isDown = false;
    bool isOver = false;

    FIELDS(Selectable, interactable, targetGraphic, pressedTint, disabledTint, disabledSprite, inked, ink, disabledInk, pressedZoom)
};

}
