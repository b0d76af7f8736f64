#include "platform/world/Effect.h"

#include "platform/Frame.h"

namespace platform {

static ListNode<EffectChain> playing;

void Effect::OnEnable()
{
    static auto const steps = GetFrame().onAnimate.Subscribe([] {
        ForEachNode(playing, [](auto& node) {
            auto& effect = static_cast<Effect&>(node);
            effect.age += effect.isPaused ? 0 : GetClock().delta;
        });
    });
    playing.PushBack(*this);
    if (playsAtOnce)
        Play();
}

void Effect::OnDisable()
{
    ListNode<EffectChain>::Unlink();
    Clear();
}

void Effect::Play()
{
    if (std::exchange(isPaused, false))
        return;
    age = 0;
    length = 1;
}

void Effect::Pause()
{
    isPaused = true;
}

void Effect::Stop()
{
    length = std::min(length, age + 0.5);
    isPaused = false;
}

void Effect::Clear()
{
    length = 0;
    isPaused = false;
}

bool Effect::IsAlive() const
{
    return IsActiveAndEnabled() && age < length;
}

}
