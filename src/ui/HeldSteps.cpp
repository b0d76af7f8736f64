#include "ui/HeldSteps.h"

namespace ziz {

namespace {

/// Steps grow along a sine.
Task<> Repeat(Ref<Button> button, HeldSteps pace, std::function<void(int)> step)
{
    constexpr float interval = 0.25f, longestCurve = 2;
    for (float held = 0; button && button->IsPressed(); held += interval)
    {
        float const rate = std::min(held / pace.seconds, longestCurve);
        float const share = 1 - std::cos(rate * std::numbers::pi_v<float> / 2);
        step(std::max(1, int(std::ceil(share * float(pace.most)))));
        co_await RealSeconds(interval);
    }
}

}

void ConnectSteps(Component& owner, Button& button, HeldSteps pace, std::function<void(int)> step)
{
    button.onClick.Subscribe(owner, [step] { step(1); });
    button.onLongPress.Subscribe(owner, [&owner, &button, pace, step] { owner.StartRoutine(Repeat(button, pace, step)).Forget(); });
}

}
