#include "framework/effect/AnimationPlayer.h"

namespace Modules {

CONTENT_COMPONENT(AnimationPlayer)

Task<> AnimationPlayer::Play(std::string state, float from)
{
    int const play = ++plays;
    auto const isReplaced = [&] { return play != plays || !animator; };
    SetActive(true);
    animator = Object().GetOrAdd<Animator>();
    isPlaying = true;
    do
    {
        animator->Play(state, 0, from);
        onBegin.Send();
        co_await Until([&] { return isReplaced() || animator->NormalizedTime() >= 1; });
        if (endAction == EndAction::Loop)
            co_await NextFrame();
    } while (endAction == EndAction::Loop && !isReplaced());
    if (isReplaced())
        co_return;
    isPlaying = false;
    Finish(Object(), endAction);
    onEnd.Send();
}

void AnimationPlayer::Stop()
{
    if (!std::exchange(isPlaying, false) || !animator)
        return;
    ++plays;
    animator->Play(std::string(animator->StateName()), 0, 1);
}

}
