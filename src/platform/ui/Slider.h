// A value that is set by dragging a handle.
#pragma once

#include "platform/Event.h"
#include "platform/ui/Selectable.h"
#include "platform/ui/Slide.h"

namespace platform {

class Slider : public Selectable, public DragHandler
{
public:
    Slider() : Selectable({480, 72}) {}

    Event<float> onValueChanged;
    SlideDirection direction = SlideDirection::LeftToRight;
    Ref<RectTransform> fillRect;         ///< reaches as far as the value
    Ref<RectTransform> handleRect;       ///< stands at the value, in a parent as long as its way

    float Value() const { return value; }
    /// Tells those who listen, if it changes anything.
    void SetValue(float wanted) { Set(wanted, true); }
    void SetValueWithoutNotify(float wanted) { Set(wanted, false); }

    float MinValue() const { return minValue; }
    float MaxValue() const { return maxValue; }
    void SetRange(float min, float max);
    void SetWholeNumbers(bool wanted);

    /// From 0 to 1.
    float NormalizedValue() const { return maxValue == minValue ? 0 : (value - minValue) / (maxValue - minValue); }

    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;

protected:
    void MakeLook() override;

private:
    void Set(float wanted, bool notifies);
    void Show();
    void Follow(PointerEvent const& event);
    void MakeParts();
    RectTransform const* Way() const;

    float minValue = 0;
    float maxValue = 1;
    float value = 0;
    bool wholeNumbers = false;
    float grip = 0;              ///< from the handle's middle to where it was taken, in shares of its way

    FIELDS_AFTER(Selectable, Slider, minValue, maxValue, value, wholeNumbers, direction, fillRect, handleRect)
};

}
