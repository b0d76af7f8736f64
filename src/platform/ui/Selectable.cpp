#include "platform/ui/Selectable.h"

#include "platform/ui/CanvasGroup.h"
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
    if (targetGraphic)
        targetGraphic->SetTint(state == SelectionState::Pressed ? pressedTint : state == SelectionState::Disabled ? disabledTint : White);
}

void Selectable::MakeLook()
{
    ShowState(State());
}

void Selectable::OnDisable()
{
    isDown = isOver = false;
    ShowState(State());
}

void Selectable::OnPointerDown(PointerEvent&)
{
    isDown = IsInteractable();
    ShowState(State());
}

void Selectable::OnPointerUp(PointerEvent&)
{
    isDown = false;
    ShowState(State());
}

void Selectable::OnPointerEnter(PointerEvent&)
{
    isOver = true;
    ShowState(State());
}

void Selectable::OnPointerExit(PointerEvent&)
{
    isOver = false;
    ShowState(State());
}

}
