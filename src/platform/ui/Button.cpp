#include "platform/ui/Button.h"

#include "platform/ui/Look.h"

namespace platform {

void Button::Click()
{
    if (IsActiveAndEnabled() && IsInteractable())
        onClick.Send();
}

Text& Button::Label()
{
    auto* found = Object().GetInChildren<Text>(true);
    return found ? *found : Look::AddLabel(Object(), "");
}

void Button::MakeLook()
{
    if (!Object().GetInChildren<Graphic>(true))
        Look::AddLabel(Object(), Object().name);
    if (!Object().GetInChildren<Image>(true))
        Look::GiveBackground(Object(), Look::RoundedBox(), Look::Accent);
    Selectable::MakeLook();
}

void Button::OnPointerDown(PointerEvent& event)
{
    Selectable::OnPointerDown(event);
    wasHeld = false;
    if (onLongPress.HasSubscribers())
        StartRoutine(WatchHold(++presses)).Forget();
}

Task<> Button::WatchHold(int press)
{
    co_await RealSeconds(longPressSeconds);
    if (press != presses || !IsPressed())
        co_return;
    wasHeld = true;
    onLongPress.Send();
}

Task<> Button::Await(Task<> handler)
{
    struct Busy
    {
        bool& isBusy;
        ~Busy() { isBusy = false; }
    };
    isBusy = true;
    Busy busy{isBusy};
    co_await std::move(handler);
}

void Button::OnPointerClick(PointerEvent&)
{
    if (!wasHeld)
        Click();
}

}
