#pragma once

#include "platform/ui/Selectable.h"

namespace ziz {

/// Covers a control that can't be used yet, and says why when it is touched: `Locked::Set(*hardButton, "1-3で星を3つ集めると開きます")`
class Locked : public Component, public PressHandler, public ClickHandler
{
public:
    /// Without a reason the control is free.
    static void Set(Selectable& control, std::string why);

private:
    void OnPointerDown(PointerEvent&) override {}
    void OnPointerClick(PointerEvent& event) override;

    std::string why;
};

}
