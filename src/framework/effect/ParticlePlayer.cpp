#include "framework/effect/ParticlePlayer.h"

#include "platform/world/Effect.h"

namespace Modules {

CONTENT_COMPONENT(ParticlePlayer)

Task<> ParticlePlayer::Play()
{
    int const play = ++plays;
    SetActive(true);
    for (auto* effect : Object().GetAllInChildren<Effect>())
    {
        effect->Clear();
        effect->Play();
    }
    auto const isOver = [this] { return std::ranges::none_of(Object().GetAllInChildren<Effect>(), &Effect::IsAlive); };
    co_await Until([&] { return play != plays || !IsAlive() || isOver(); });
    if (play == plays && IsAlive())
        Finish(Object(), endAction);
}

}
