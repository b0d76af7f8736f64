#include "ui/ZizSlider.h"

#include "app/sound/SoundUtility.h"
#include "ui/HeldSteps.h"

namespace ziz {

CONTENT_COMPONENT(ZizSlider)

void ZizSlider::OnWake()
{
    slider->SetWholeNumbers(true);
    slider->onValueChanged.Subscribe(*this, [this](float) { OnChanged(); });
    HeldSteps const pace{repeatButtonCurveSec, addTimes};
    ConnectSteps(*this, *plusButton, pace, [this](int steps) { Step(steps); });
    ConnectSteps(*this, *minusButton, pace, [this](int steps) { Step(-steps); });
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
