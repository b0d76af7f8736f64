// Switches, and groups of which one at a time is on.
#pragma once

#include "platform/Event.h"
#include "platform/ui/Selectable.h"

namespace platform {

class Toggle;

class ToggleGroup : public Widget
{
public:
    bool allowSwitchOff = false;     ///< all may be off

    std::vector<Toggle*> Toggles() const;
    /// The one that is on, or null.
    Toggle* ActiveToggle() const;
    void SetAllOff();

    FIELDS(ToggleGroup, allowSwitchOff)
};

class Toggle : public Selectable, public ClickHandler
{
public:
    Toggle() : Selectable({480, 72}) { pressedZoom = 0.96f; }

    Event<bool> onValueChanged;
    Ref<ToggleGroup> group;
    Ref<Graphic> checkmark;          ///< seen while it is on
    Color chosenInk = White;         ///< of the texts and icons on it, while it is on

    bool IsOn() const { return isOn; }
    /// Tells those who listen, if it changes anything.
    void SetIsOn(bool wanted) { Set(wanted, true); }
    void SetIsOnWithoutNotify(bool wanted) { Set(wanted, false); }

    void OnPointerClick(PointerEvent& event) override;

protected:
    void MakeLook() override;
    Color const& Ink() const override { return isOn ? chosenInk : ink; }

private:
    friend class ToggleGroup;

    void Set(bool wanted, bool notifies);
    bool IsLastOn() const;
    void Change(bool wanted, bool notifies);

    bool isOn = false;

    FIELDS_AFTER(Selectable, Toggle, isOn, group, checkmark, chosenInk)
};

}
