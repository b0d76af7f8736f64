#include "framework/effect/AnimationPlayer.h"

namespace Modules {

CONTENT_COMPONENT(AnimationPlayer)

Task<> AnimationPlayer::Play(std::string state, float from, int onLayer)
{
    int const play = ++plays;
    auto const isReplaced = [&] { return play != plays || !animator; };
    auto const isHidden = [&] { return !Object().IsActive(); };
    SetActive(true);
    layer = onLayer;
    animator = Object().GetOrAdd<Animator>();
    isPlaying = true;
    do
    {
        animator->Play(state, layer, from);
        onBegin.Send();
        co_await Until([&] { return isReplaced() || isHidden() || animator->NormalizedTime(layer) >= 1; });
        if (endAction == EndAction::Loop)
            co_await NextFrame();
    } while (endAction == EndAction::Loop && !isReplaced() && !isHidden());
    if (isReplaced())
        co_return;
    if (isHidden())
        Stop();
    isPlaying = false;
    Finish(Object(), endAction);
    onEnd.Send();
}

void AnimationPlayer::Stop()
{
    if (!std::exchange(isPlaying, false) || !animator)
        return;
    ++plays;
    animator->Play(std::string(animator->StateName(layer)), layer, 1);
}

}
