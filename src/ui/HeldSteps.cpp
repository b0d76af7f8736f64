#include "ui/HeldSteps.h"

namespace ziz {

namespace {

/// Steps grow along a wave, and get small again behind its crest.
Task<> Repeat(Ref<Button> button, HeldSteps pace, std::function<void(int)> step)
{
    constexpr float interval = 0.25f;
    for (float held = 0; button && button->IsPressed(); held += interval)
    {
        float const share = 1 - std::cos(held / pace.seconds * std::numbers::pi_v<float> / 2);
        step(int(std::ceil(share * float(pace.most))));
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
