#include "framework/effect/AnimationPlayer.h"

#include "platform/content/Animator.h"

namespace Modules {

CONTENT_COMPONENT(AnimationPlayer)

Task<> AnimationPlayer::Play(std::string state, float from)
{
    int const play = ++plays;
    SetActive(true);
    Ref<Animator> const animator = Object().GetOrAdd<Animator>();
    animator->Play(state, 0, from);
    co_await Until([&] { return play != plays || !animator || animator->NormalizedTime() >= 1; });
    if (play == plays && animator)
        Finish(Object(), endAction);
}

}
