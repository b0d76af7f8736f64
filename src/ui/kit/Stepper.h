// A number between buttons for less, more and the most.
#pragma once

#include "platform/ui/Button.h"

namespace ziz {

/// On `kit/Stepper`; `most` is off unless a layout wants it.
class Stepper : public Component
{
public:
    /// Without a call. What is above the highest stays until the player lowers it.
    void Set(int wanted, int lowest, int highest);
    int Count() const { return count; }

    Event<> onChange;

private:
    void OnWake() override;
    void Change(int wanted);
    void ShowCount();

    int count = 0, lowest = 0, highest = 0;
    Ref<Button> minus, plus, most;
    Ref<Text> number;

    FIELDS(Stepper, minus, plus, most, number)
};

}
