#include "platform/content/Animator.h"

#include "platform/Frame.h"
#include "platform/content/ContentFile.h"
#include "platform/world/ModelInstance.h"

namespace platform {

namespace {

ListNode<AnimatorChain> playing;

double Now(bool unscaled)
{
    return unscaled ? GetClock().unscaledTime : GetClock().time;
}

}

void Animator::StepAll()
{
    auto const& clock = GetClock();
    ForEachNode(playing, [&](auto& node) {
        auto& animator = static_cast<Animator&>(node);
        animator.Step(animator.unscaled ? clock.unscaledDelta : clock.delta);
    });
}

void Animator::OnEnable()
{
    static auto const frame = GetFrame().onAnimate.Subscribe([] { StepAll(); });
    playing.PushBack(*this);
    if (auto* model = Object().Get<ModelInstance>(); model && !controller)
        controller = model->States();
    if (beginsAnew)
        BeginFirstStates();
}

void Animator::OnDisable()
{
    ListNode<AnimatorChain>::Unlink();
    if (Object().IsActive())
        return;
    beginsAnew = true;
    hiddenSince = Now(unscaled);
}

void Animator::Layer::Show() const
{
    if (state)
        clip.Show(float(state->loop && state->length > 0 ? std::fmod(time, double(state->length)) : time));
}

Animator::Layer const& Animator::At(int layer) const
{
    static Layer const none;
    auto index = size_t(std::max(layer, 0));
    return index < layers.size() ? layers[index] : none;
}

std::string_view Animator::StateTag(int layer) const
{
    auto const* state = At(layer).state;
    return state ? std::string_view(state->tag) : std::string_view();
}

float Animator::StateLength(int layer) const
{
    auto const* state = At(layer).state;
    return state ? state->length : 0;
}

float Animator::NormalizedTime(int layer) const
{
    auto const& at = At(layer);
    auto hidden = Object().IsActive() ? 0 : (Now(unscaled) - hiddenSince) * speed * Speed(at);
    auto length = StateLength(layer);
    return float(length > 0 ? (at.time + hidden) / length : 1 + at.time + hidden);
}

double Animator::Speed(Layer const& layer) const
{
    if (!layer.state)
        return 1;
    return layer.state->speed * (layer.state->speedParameter.empty() ? 1 : GetParameter(layer.state->speedParameter));
}

void Animator::SetController(Controller wanted)
{
    ++changes;
    layers.clear();
    controller = std::move(wanted);
    beginsAnew = true;
    if (IsActiveAndEnabled())
        BeginFirstStates();
}

void Animator::BeginFirstStates()
{
    beginsAnew = false;
    auto keep = controller;
    std::set<int> begun;
    if (keep)
        for (auto const& state : keep->states)
            if (begun.insert(state.layer).second)
                Enter(state.name, state.layer);
}

void Animator::Play(std::string_view state, int layer, float from)
{
    beginsAnew = false;
    hiddenSince = Now(unscaled);
    Enter(std::string(state), std::max(layer, 0), from);
}

Task<> Animator::PlayToEnd(std::string state, int layer)
{
    Play(state, layer);
    co_await Until([&] { return !IsAlive() || StateName(layer) != state || NormalizedTime(layer) >= 1; });
}

void Animator::Enter(std::string const& name, int index, float from)
{
    if (layers.size() <= size_t(index))
        layers.resize(size_t(index) + 1);
    auto& layer = layers[size_t(index)];
    auto last = std::exchange(layer.name, name);
    layer.state = controller ? controller->Find(name) : nullptr;
    layer.time = from * StateLength(index);
    layer.clip = layer.state ? ClipPlayer(*layer.state, Object(), controller->name) : ClipPlayer();
    layer.Show();
    if (controller && !layer.state)
        WarnOnce(fmt::format("{} has no state \"{}\", which counts as finished", controller->name, name));

    auto change = ++changes;
    if (!last.empty())
        onExit.Send(last, index);
    if (changes == change)
        onEnter.Send(name, index);
}

void Animator::Step(float seconds)
{
    Keep memory(this);     // a handler may end this object
    for (int layer = 0; IsAlive() && layer < int(layers.size()); ++layer)
        Advance(layer, double(seconds) * speed);
}

void Animator::Advance(int index, double seconds)
{
    TakeRule(index);

    // States without length that follow each other in a circle must not stop the frame.
    constexpr int mostStatesInOneStep = 8;
    for (int i = 0; i < mostStatesInOneStep; ++i)
    {
        auto keep = controller;
        auto change = changes;
        auto& layer = layers[size_t(index)];
        auto const* state = layer.state;
        auto from = layer.time;
        layer.time += seconds * Speed(layer);
        if (!state)
            return;

        if (seconds > 0 && (state->loop || from < state->length))
            layer.Show();
        bool ends = !state->next.empty() && !state->loop && layer.time >= state->length;
        state->SendEvents(from, ends ? HUGE_VAL : layer.time, state->loop, [&](auto const& event) {
            Send(event);
            return IsAlive() && changes == change;
        });
        if (!ends || !IsAlive() || changes != change)
            return;

        seconds = seconds > 0 ? (layer.time - state->length) / Speed(layer) : 0;
        Enter(state->next, index);
    }
}

void Animator::Send(AnimationEvent const& event)
{
    // What a machine does only matters to a battle; it moves in other places too.
    if (auto& answer = On(event.name); answer.HasSubscribers())
        answer.Send(event);
    else if (!Object().Get<ModelInstance>())
        WarnOnce(fmt::format("{} sends \"{}\" at {} s, which nobody on {} answers", controller->name, event.name, event.time, Object().name));
}

void Animator::TakeRule(int index)
{
    if (!controller)
        return;
    auto const& layer = At(index);
    auto usesTrigger = [&](auto const& condition) { return triggers.contains(condition.parameter); };
    auto take = [&](AnimatorRule const& rule) {
        if (!std::ranges::all_of(rule.conditions, [&](auto const& condition) { return Holds(condition); }))
            return false;
        // Only a trigger begins the present state again.
        if (rule.target == layer.name && std::ranges::none_of(rule.conditions, usesTrigger))
            return false;
        for (auto const& condition : rule.conditions)
            ResetTrigger(condition.parameter);
        Enter(std::string(rule.target), index);
        return true;
    };

    auto keep = controller;
    for (auto const& rule : keep->rules)
        if (auto const* target = keep->Find(rule.target); target && target->layer == index && take(rule))
            return;
    if (layer.state)
        (void)std::ranges::any_of(layer.state->rules, take);
}

bool Animator::Holds(AnimatorCondition const& condition) const
{
    using Test = AnimatorCondition::Test;
    auto value = GetParameter(condition.parameter);
    switch (condition.test)
    {
    case Test::IsSet: return value != 0 || triggers.contains(condition.parameter);
    case Test::IsNotSet: return value == 0 && !triggers.contains(condition.parameter);
    case Test::Equal: return value == condition.value;
    case Test::Greater: return value > condition.value;
    case Test::Less: return value < condition.value;
    }
    return false;
}

double Animator::GetParameter(std::string_view parameter) const
{
    auto found = parameters.find(parameter);
    return found == parameters.end() ? 0 : found->second;
}

}
