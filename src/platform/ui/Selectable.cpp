#include "platform/ui/Selectable.h"

#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"
#include "platform/ui/UiInput.h"

namespace platform {

bool Selectable::IsInteractable() const
{
    return interactable && CanvasGroup::AllowInput(rect);
}

void Selectable::SetInteractable(bool wanted)
{
    interactable = wanted;
    ShowState(State());
}

SelectionState Selectable::State() const
{
    if (!IsInteractable())
        return SelectionState::Disabled;
    if (IsPressed())
        return SelectionState::Pressed;
    if (UiInput::Get().Focus() == &Object())
        return SelectionState::Selected;
    return isOver ? SelectionState::Highlighted : SelectionState::Normal;
}

void Selectable::ShowState(SelectionState state)
{
    if (!targetGraphic)
        targetGraphic = Object().GetInChildren<Graphic>(true);
    bool const isDisabled = state == SelectionState::Disabled;
    if (targetGraphic)
        targetGraphic->SetTint(state == SelectionState::Pressed ? pressedTint : isDisabled ? disabledTint : White);
    if (auto* image = dynamic_cast<Image*>(targetGraphic.Get()); image && disabledSprite)
        image->SetOverrideSprite(isDisabled ? disabledSprite : nullptr);
    for (auto const& graphic : inked)
        if (graphic)
            graphic->SetTint(isDisabled ? disabledInk : Ink());
    ZoomTo(state == SelectionState::Pressed ? pressedZoom : 1);
}

void Selectable::ZoomTo(float wanted)
{
    if (std::exchange(zoomed, wanted) == wanted)
        return;
    zooming.Stop();
    bool const isPress = wanted < 1;
    TweenOptions const options{.ease = isPress ? Ease::OutQuad : Ease::OutBack, .unscaled = true};
    zooming = TweenValue(*this, rect.zoom, wanted, isPress ? 0.06f : 0.12f, [this](float zoom) { rect.zoom = zoom; }, options);
}

void Selectable::MakeLook()
{
    ShowState(State());
}

void Selectable::OnDisable()
{
    isDown = isOver = false;
    ShowState(State());
    zooming.Complete();
}

void Selectable::OnPointerDown(PointerEvent&)
{
    isDown = IsInteractable();
    ShowState(State());
}

/// A row looks pressed as long as its list moves along with the finger.
void Selectable::OnPointerUp(PointerEvent& event)
{
    isDown = false;
    ShowState(event.isDown ? SelectionState::Pressed : State());
}

/// So it does when the finger comes back to it.
void Selectable::OnPointerEnter(PointerEvent& event)
{
    isOver = true;
    bool const isCarried = event.isDown && event.pressed == &Object() && IsInteractable();
    ShowState(isCarried ? SelectionState::Pressed : State());
}

void Selectable::OnPointerExit(PointerEvent&)
{
    isOver = false;
    ShowState(State());
}

}
