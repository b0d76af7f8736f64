#include "ui/kit/Stepper.h"

#include "app/sound/SoundUtility.h"
#include "ui/HeldSteps.h"

namespace ziz {

CONTENT_COMPONENT(Stepper)

void Stepper::OnWake()
{
    ConnectSteps(*this, *minus, {}, [this](int steps) { Change(std::max(count - steps, lowest)); });
    ConnectSteps(*this, *plus, {}, [this](int steps) { Change(std::max(std::min(count + steps, highest), count)); });
    most->onClick.Subscribe(*this, [this] { Change(highest); });
}

void Stepper::Set(int wanted, int least, int greatest)
{
    lowest = least;
    highest = std::max(least, greatest);
    count = std::max(wanted, lowest);
    ShowCount();
}

void Stepper::Change(int wanted)
{
    if (std::exchange(count, wanted) == wanted)
        return;
    SoundUtility::PlaySE(SEType::Touch);
    ShowCount();
    onChange.Send();
}

void Stepper::ShowCount()
{
    number->SetText(fmt::to_string(count));
    minus->SetInteractable(count > lowest);
    plus->SetInteractable(count < highest);
    most->SetInteractable(count != highest);
}

}
