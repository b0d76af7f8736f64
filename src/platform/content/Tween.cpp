#include "platform/content/Tween.h"

#include "platform/Clock.h"
#include "platform/content/AnimatedProperty.h"

namespace platform {

struct Tween::State
{
    Ref<Managed> owner;
    float seconds;
    TweenOptions options;
    std::function<void(float)> set;
    double time = 0;
    bool isPaused = false;
    bool isStopped = false;

    bool IsOver() const
    {
        return !owner || isStopped || (options.rounds > 0 && time >= options.delay + double(seconds) * options.rounds);
    }

    void Show() const
    {
        if (!owner || isStopped || time < options.delay)
            return;
        auto way = seconds > 0 ? (time - options.delay) / seconds : HUGE_VAL;
        if (options.rounds > 0)
            way = std::min(way, double(options.rounds));
        // The end of the last round is not the start of another one.
        auto round = options.rounds > 0 && way == options.rounds ? way - 1 : std::floor(way);
        auto share = float(way - round);
        bool isBackwards = options.isBackAndForth && std::fmod(round, 2) == 1;
        set(Eased(options.ease, isBackwards ? 1 - share : share));
    }
};

Tween::Tween(Managed& owner, float seconds, TweenOptions const& options, std::function<void(float)> set)
    : state(std::make_shared<State>(State{owner, seconds, options, std::move(set)})), task(Run(state))
{
}

Task<> Tween::Run(std::shared_ptr<State> state)
{
    auto const& clock = GetClock();
    for (state->Show(); !state->IsOver(); state->Show())
    {
        co_await NextFrame(Step::Routine);
        if (!state->isPaused)
            state->time += state->options.unscaled ? clock.unscaledDelta : clock.delta;
    }
}

void Tween::SetPaused(bool paused)
{
    if (state)
        state->isPaused = paused;
}

void Tween::Restart()
{
    if (!state)
        return;
    state->time = 0;
    state->isStopped = false;
    if (task.IsDone())
        task = Run(state);
}

void Tween::Stop()
{
    if (state)
        state->isStopped = true;
}

void Tween::Complete()
{
    if (!state || state->IsOver())
        return;
    state->time = state->options.delay + double(state->seconds) * std::max(state->options.rounds, 1);
    state->options.rounds = std::max(state->options.rounds, 1);
    state->Show();
}

Tween TweenValue(Managed& owner, float from, float to, float seconds, std::function<void(float)> set, TweenOptions const& options)
{
    return {owner, seconds, options, [=, set = std::move(set)](float share) { set(from + (to - from) * share); }};
}

/// Begins with the value that the object has once the delay is over.
static Tween ChangeTo(SceneObject& object, std::string_view name, glm::vec4 const& to, float seconds, TweenOptions const& options)
{
    auto const* property = FindAnimatedProperty(name);
    return {object, seconds, options, [&object, property, to, from = std::optional<glm::vec4>()](float share) mutable {
        if (!from)
            from = property->get(object);
        property->set(object, glm::mix(*from, to, share));
    }};
}

Tween FadeTo(SceneObject& object, float alpha, float seconds, TweenOptions const& options)
{
    return ChangeTo(object, "alpha", glm::vec4(alpha), seconds, options);
}

Tween MoveTo(SceneObject& object, glm::vec3 position, float seconds, TweenOptions const& options)
{
    return ChangeTo(object, "position", {position, 0}, seconds, options);
}

Tween ScaleTo(SceneObject& object, glm::vec3 scale, float seconds, TweenOptions const& options)
{
    return ChangeTo(object, "scale", {scale, 0}, seconds, options);
}

Tween ColorTo(SceneObject& object, glm::vec4 const& color, float seconds, TweenOptions const& options)
{
    return ChangeTo(object, "color", color, seconds, options);
}

}
