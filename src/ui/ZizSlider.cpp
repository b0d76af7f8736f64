#include "ui/ZizSlider.h"

#include "app/sound/SoundUtility.h"

namespace ziz {

CONTENT_COMPONENT(ZizSlider)

void ZizSlider::OnWake()
{
    slider->SetWholeNumbers(true);
    slider->onValueChanged.Subscribe(*this, [this](float) { OnChanged(); });
    Connect(*plusButton, 1);
    Connect(*minusButton, -1);
}

void ZizSlider::Connect(Button& button, int direction)
{
    button.onClick.Subscribe(*this, [this, direction] { Step(direction); });
    button.onLongPress.Subscribe(*this, [this, &button, direction] { StartRoutine(Repeat(button, direction)).Forget(); });
}

void ZizSlider::Initialize(int min, int max, int current, std::function<void()> valueChanged)
{
    valueChangedCallback = nullptr;
    bool hasChoice = min < max;
    slider->SetRange(float(hasChoice ? min : max - 1), float(max));
    slider->SetValueWithoutNotify(float(hasChoice ? current : max));
    slider->SetInteractable(hasChoice);
    displayLimitValueMin = min;
    ShowValue();
    valueChangedCallback = std::move(valueChanged);
    if (valueChangedCallback)
        valueChangedCallback();
}

void ZizSlider::Step(int by)
{
    if (slider->IsInteractable())
        slider->SetValue(std::max(float(displayLimitValueMin), slider->Value() + float(by)));
}

/// Steps grow along a sine while the button is held.
Task<> ZizSlider::Repeat(Ref<Button> button, int direction)
{
    constexpr float interval = 0.25f, longestCurve = 2;
    for (float held = 0; button && button->IsPressed(); held += interval)
    {
        float const rate = std::min(held / repeatButtonCurveSec, longestCurve);
        float const share = 1 - std::cos(rate * std::numbers::pi_v<float> / 2);
        Step(direction * std::max(1, int(std::ceil(share * float(addTimes)))));
        co_await RealSeconds(interval);
    }
}

void ZizSlider::OnChanged()
{
    if (SliderValue() < displayLimitValueMin)
        SetSliderValue(displayLimitValueMin);
    else
        SoundUtility::PlaySE(SEType::Touch);
    ShowValue();
    if (valueChangedCallback)
        valueChangedCallback();
}

void ZizSlider::ShowValue()
{
    if (valueText)
        valueText->SetText(fmt::to_string(SliderValue()));
}

}
