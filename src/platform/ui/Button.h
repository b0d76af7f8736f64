// A button to press, or to hold.
#pragma once

#include "platform/Event.h"
#include "platform/ui/Selectable.h"
#include "platform/ui/Text.h"

namespace platform {

class Button : public Selectable, public ClickHandler
{
public:
    Button() : Selectable({320, 96}) { pressedZoom = 0.96f; }

    Event<> onClick;
    /// Once for each press that is held so long. If someone listens, no click follows.
    Event<> onLongPress;
    float longPressSeconds = 0.5f;

    /// Runs a task of the owner's with each click. Clicks do nothing while it runs.
    template <class Owner>
    void OnClick(Owner& owner, Task<> (Owner::*handler)())
    {
        onClick.Subscribe(owner, [this, &owner, handler] {
            if (!isBusy)
                Await((owner.*handler)().EndWith(owner.Token())).Forget();
        });
    }

    /// As if someone had pressed it, if it takes input now.
    void Click();

    /// The first text below it; one is made if there is none.
    Text& Label();
    void SetText(std::string text) { Label().SetText(std::move(text)); }

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;

protected:
    void MakeLook() override;

private:
    Task<> WatchHold(int press);
    Task<> Await(Task<> handler);

    int presses = 0;
    bool wasHeld = false;
    bool isBusy = false;

    FIELDS_AFTER(Selectable, Button, longPressSeconds)
};

}
