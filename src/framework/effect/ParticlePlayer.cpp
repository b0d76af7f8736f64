#include "framework/effect/ParticlePlayer.h"

#include "platform/Clock.h"

namespace Modules {

CONTENT_COMPONENT(ParticlePlayer)
CONTENT_COMPONENT(ParticlePlayerSortingOrder)

std::vector<Effect*> ParticlePlayer::Effects() const
{
    return Object().GetAllInChildren<Effect>();
}

bool ParticlePlayer::IsOver() const
{
    return lifeTime > 0 ? age >= lifeTime : std::ranges::none_of(Effects(), &Effect::IsAlive);
}

void ParticlePlayer::OnEnable()
{
    if (!playsAtOnce)
        return;
    ++plays;  // the last one may not have ended yet
    play = true;
    hasPlay = false;
}

void ParticlePlayer::OnUpdate()
{
    if (std::exchange(hasPlay, play) != play)
        play ? Play().Forget() : Stop();
    if (std::exchange(hasPause, pause) != pause)
        for (auto* effect : Effects())
            effect->Hold(pause);
}

Task<> ParticlePlayer::Play(bool restart)
{
    if (restart || run.IsDone())
        run = Run();
    return run;
}

Task<> ParticlePlayer::Run()
{
    SetActive(true);
    auto const isReplaced = [&, number = ++plays] { return number != plays || !IsAlive(); };
    SetSortingOrder(sortingOrder);
    isStopped = !Object().IsActive();
    play = hasPlay = true;
    pause = hasPause = false;
    while (!isStopped)
    {
        Begin();
        do
        {
            co_await NextFrame();
            if (!isReplaced())
                TellMarks();
            if (isReplaced())
                co_return;
            isStopped |= Object().GetChildren().size() != childCount;
        } while (!isStopped && !IsOver());
        isStopped |= endAction != EndAction::Loop;
    }
    Stop(true);
    play = hasPlay = false;
    Finish(Object(), endAction);
    onEnd.Send();
}

void ParticlePlayer::Begin()
{
    age = 0;
    living.clear();
    childCount = Object().GetChildren().size();
    for (auto* effect : Effects())
    {
        effect->sortingLayer = int(sortingLayer);
        effect->unscaled |= unscaled;
        effect->Clear();
        effect->Play();
    }
}

/// All began at once, so the first one's clock counts.
void ParticlePlayer::TellMarks()
{
    auto const effects = Effects();
    float const last = std::exchange(age, effects.empty() ? age + GetClock().delta : effects[0]->Age());
    auto const before = std::exchange(living, {});
    std::ranges::copy_if(effects, std::back_inserter(living), &Effect::IsAlive);

    auto const isReached = [&, now = living, age = age](ParticleMark const& mark) {
        bool const lived = std::ranges::count(before, mark.target.Get()), lives = std::ranges::count(now, mark.target.Get());
        switch (mark.trigger)
        {
        case MarkTrigger::Time: return last < mark.time && mark.time <= age;
        case MarkTrigger::Birth: return !lived && lives;
        case MarkTrigger::Alive: return lived && lives;
        case MarkTrigger::Death: return lived && !lives;
        }
        return false;
    };
    for (auto const& mark : std::vector(marks))
        if (!mark.message.empty() && isReached(mark))
            onMark.Send(mark.message);
}

void ParticlePlayer::Stop(bool atOnce)
{
    isStopped |= atOnce;
    for (auto* effect : Effects())
        atOnce ? effect->Clear() : effect->Stop();
}

void ParticlePlayer::SetSpeed(float speed)
{
    for (auto* effect : Effects())
        effect->speed = speed;
}

void ParticlePlayer::SetSortingOrder(int order)
{
    sortingOrder = order;
    for (auto* each : Object().GetAllInChildren<ParticlePlayerSortingOrder>(true))
        each->Apply(order);
}

void ParticlePlayerSortingOrder::Set(int order)
{
    sortingOrder = order;
    if (auto const* player = Object().GetInParents<ParticlePlayer>())
        Apply(player->SortingOrder());
}

void ParticlePlayerSortingOrder::Apply(int base) const
{
    if (auto* effect = Object().Get<Effect>())
        effect->sortingOrder = base + sortingOrder;
}

}
