#include "platform/ui/Scrollbar.h"

#include "platform/ui/Look.h"

namespace platform {

void Scrollbar::SetValueWithoutNotify(float wanted)
{
    wanted = std::clamp(wanted, 0.0f, 1.0f);
    if (std::exchange(value, wanted) != wanted)
        Show();
}

void Scrollbar::SetValue(float wanted)
{
    float const before = value;
    SetValueWithoutNotify(wanted);
    if (value != before)
        onValueChanged.Send(value);
}

void Scrollbar::SetHandleSize(float wanted)
{
    wanted = std::clamp(wanted, 0.0f, 1.0f);
    if (std::exchange(size, wanted) != wanted)
        Show();
}

void Scrollbar::Show()
{
    if (!handleRect)
        return;
    float const start = value * (1 - size);
    SetSpan(*handleRect, direction, start, start + size);
}

void Scrollbar::OnPointerDown(PointerEvent& event)
{
    Selectable::OnPointerDown(event);
    if (!handleRect)
        return;
    bool const isOnHandle = handleRect->Contains(event.position);
    grip = isOnHandle ? ShareAt(rect, direction, event.position) - value * (1 - size) : size / 2;
    if (!isOnHandle)
        Follow(event);
}

void Scrollbar::OnDrag(PointerEvent& event)
{
    Follow(event);
}

void Scrollbar::Follow(PointerEvent const& event)
{
    if (handleRect && size < 1 && IsInteractable())
        SetValue((ShareAt(rect, direction, event.position) - grip) / (1 - size));
}

void Scrollbar::MakeLook()
{
    if (!handleRect)
    {
        Look::GiveBackground(Object(), Look::RoundedLine(), Look::Groove);
        auto& handle = Look::AddImage(Object(), "Handle", Look::RoundedLine(), Look::Hint);
        handleRect = handle.rect;
        targetGraphic = handle;
    }
    Show();
    Selectable::MakeLook();
}

}
