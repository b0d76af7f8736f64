// Shows which part of something long is seen, and moves it.
#pragma once

#include "platform/Event.h"
#include "platform/ui/Selectable.h"
#include "platform/ui/Slide.h"

namespace platform {

class Scrollbar : public Selectable, public DragHandler
{
public:
    Scrollbar() : Selectable({24, 400}) {}

    Event<float> onValueChanged;
    SlideDirection direction = SlideDirection::BottomToTop;
    Ref<RectTransform> handleRect;

    /// From 0 to 1.
    float Value() const { return value; }
    void SetValue(float wanted);
    void SetValueWithoutNotify(float wanted);

    /// The share of the whole that is seen.
    float HandleSize() const { return size; }
    void SetHandleSize(float wanted);

    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;

protected:
    void MakeLook() override;

private:
    void Show();
    void Follow(PointerEvent const& event);

    float value = 0;
    float size = 0.2f;
    float grip = 0;              ///< from the handle's start to where it was taken, in shares of the bar

    FIELDS_AFTER(Selectable, Scrollbar, value, size, direction, handleRect)
};

}
