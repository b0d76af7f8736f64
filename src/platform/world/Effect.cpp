#include "platform/world/Effect.h"

#include "platform/Frame.h"
#include "platform/world/ModelInstance.h"
#include "platform/world/effects/EffectRun.h"

namespace platform {

static ListNode<EffectChain> playing;
static constexpr float Endless = 1e9f;

Effect::Effect() = default;
Effect::~Effect() = default;

void Effect::OnEnable()
{
    static auto const steps = GetFrame().onAnimate.Subscribe([] {
        ForEachNode(playing, [](auto& node) {
            auto& effect = static_cast<Effect&>(node);
            effect.Step(effect.unscaled ? GetClock().unscaledDelta : GetClock().delta);
        });
    });
    playing.PushBack(*this);
    if (playsAtOnce && !name.empty())
        Play();
}

void Effect::OnDisable()
{
    ListNode<EffectChain>::Unlink();
    Clear();
}

void Effect::Step(float seconds)
{
    if (!isPaused)
        age += seconds * speed;
    if (kind && !IsAlive())
        Clear();
}

void Effect::Play()
{
    if (std::exchange(isPaused, false) && kind)
        return;
    static int count = 0;
    kind = &EffectKind::Find(name);
    run.reset();
    number = ++count;
    age = 0;
    end = Endless;
}

void Effect::Pause()
{
    isPaused = true;
}

void Effect::Stop()
{
    end = std::min(end, age);
    isPaused = false;
}

void Effect::Clear()
{
    kind = nullptr;
    run.reset();
    isPaused = false;
}

bool Effect::IsAlive() const
{
    if (!kind || !IsActiveAndEnabled())
        return false;
    return age < std::min(kind->isEndless ? Endless : kind->length, end + kind->longestLife);
}

std::optional<float> Effect::Length() const
{
    auto const& wanted = EffectKind::Find(name);
    return wanted.isEndless ? std::nullopt : std::optional(wanted.length);
}

void Effect::ShowAll(SpriteList& list, glm::vec3 eye, LayerMask layers)
{
    std::vector<std::pair<std::tuple<int, int, float>, Effect*>> seen;
    ForEachNode(playing, [&](auto& node) {
        auto& effect = static_cast<Effect&>(node);
        if (effect.kind && !effect.Object().transform.rect && layers.Has(effect.Object().layer))
            seen.emplace_back(std::tuple(effect.sortingLayer, effect.sortingOrder, -glm::distance(eye, effect.Object().transform.Position())), &effect);
    });
    std::ranges::stable_sort(seen, {}, [](auto const& each) { return each.first; });
    for (auto const& [place, effect] : seen)
        effect->Show(list, effect->Object().transform.WorldMatrix(), eye);
}

void Effect::Show(SpriteList& list, glm::mat4 const& place, glm::vec3 eye)
{
    if (!kind)
        return;
    if (!run)
        run = std::make_unique<EffectRun>(*kind, number);
    run->Play(age, end, place);
    auto const* machine = Object().GetInParents<ModelInstance>();
    run->Show(list, place, tint, eye, machine ? machine->opacity : 1);
}

}
