#include "framework/effect/ParticlePlayer.h"

namespace Modules {

CONTENT_COMPONENT(ParticlePlayer)

std::vector<Effect*> ParticlePlayer::Effects() const
{
    return Object().GetAllInChildren<Effect>();
}

bool ParticlePlayer::IsOver() const
{
    auto const effects = Effects();
    return lifeTime > 0 ? age >= lifeTime : std::ranges::none_of(effects, &Effect::IsAlive);
}

Task<> ParticlePlayer::Play()
{
    int const play = ++plays;
    auto const isReplaced = [&] { return play != plays || !IsAlive(); };
    SetActive(true);
    isStopped = false;
    do
    {
        age = 0;
        for (auto* effect : Effects())
        {
            effect->Clear();
            effect->Play();
        }
        co_await Until([&] { return isReplaced() || IsOver(); });
        if (endAction == EndAction::Loop)
            co_await NextFrame();
    } while (endAction == EndAction::Loop && !isStopped && !isReplaced());
    if (isReplaced())
        co_return;
    Stop();
    Finish(Object(), endAction);
    onEnd.Send();
}

/// An effect's clock is that of all.
void ParticlePlayer::OnUpdate()
{
    auto const effects = Effects();
    float const last = effects.empty() ? age : std::exchange(age, effects[0]->Age());
    for (auto const& [mark, time] : marks)
        if (last < time && time <= age)
            onMark.Send(mark);
}

void ParticlePlayer::Stop()
{
    isStopped = true;
    for (auto* effect : Effects())
        effect->Stop();
}

void ParticlePlayer::SetSpeed(float speed)
{
    for (auto* effect : Effects())
        effect->speed = speed;
}

}
