// A slider of whole numbers with buttons for single steps, which go faster while they are held.
#pragma once

#include "platform/ui/Button.h"
#include "platform/ui/Slider.h"

namespace ziz {

class ZizSlider : public Component
{
public:
    float repeatButtonCurveSec = 2;    ///< until a held button takes steps of `addTimes`
    int addTimes = 10;
    /// The buttons and the player's finger stay at or above it.
    int displayLimitValueMin = 0;

    /// Calls back once at once, and then after each change. A single possible value can only be looked at.
    void Initialize(int min, int max, int current, std::function<void()> valueChanged);

    int SliderValue() const { return int(slider->Value()); }
    void ChangeMaxValue(int max) { slider->SetRange(slider->MinValue(), float(max)); }
    /// Without a sound or a call.
    void SetSliderValue(int value) { slider->SetValueWithoutNotify(float(value)); }

private:
    void OnWake() override;
    void Step(int by);
    void OnChanged();
    void ShowValue();

    Ref<Slider> slider;
    Ref<Button> plusButton, minusButton;
    Ref<Text> valueText;
    std::function<void()> valueChangedCallback;

    FIELDS(ZizSlider, repeatButtonCurveSec, addTimes, slider, plusButton, minusButton, valueText)
};

}
