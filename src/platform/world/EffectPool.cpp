#include "platform/world/EffectPool.h"

namespace platform {

Effect* EffectPool::Take(std::string_view name)
{
    std::erase_if(effects, [](auto const& effect) { return !effect; });
    auto const isOfName = [&](auto const& effect) { return effect->name == name; };
    auto found = std::ranges::find_if(effects, [&](auto const& effect) { return isOfName(effect) && !effect->IsAlive(); });
    if (found == effects.end() && limit > 0 && std::ranges::count_if(effects, isOfName) >= limit)
    {
        if (policy == PoolPolicy::Refuse)
            return nullptr;
        if (policy == PoolPolicy::TakeOldest)
            found = std::ranges::find_if(effects, isOfName);
    }

    Ref<Effect> effect;
    if (found != effects.end())
    {
        effect = *found;
        effects.erase(found);
    }
    else
    {
        auto& object = Object().AddChild(std::string(name));
        object.SetActive(false);
        effect = object.Add<Effect>();
        effect->name = name;
        effect->playsAtOnce = false;     // not again, when what it follows was hidden and comes back
    }
    effects.push_back(effect);
    return effect.Get();
}

Effect* EffectPool::Play(std::string_view name, glm::mat4 const& place, Color const& tint)
{
    auto* effect = Take(name);
    if (!effect)
        return nullptr;
    auto& object = effect->Object();
    object.SetActive(false);
    object.SetParent(&Object());
    auto& transform = object.transform;
    transform.SetPosition(place[3]);
    transform.localScale = {glm::length(glm::vec3(place[0])), glm::length(glm::vec3(place[1])), glm::length(glm::vec3(place[2]))};
    transform.SetRotation(glm::quat_cast(glm::mat3(glm::vec3(place[0]) / transform.localScale.x, glm::vec3(place[1]) / transform.localScale.y,
                                                   glm::vec3(place[2]) / transform.localScale.z)));
    effect->tint = tint;
    object.SetActive(true);
    effect->Play();
    return effect;
}

Effect* EffectPool::Play(std::string_view name, SceneObject& follow, Color const& tint)
{
    auto* effect = Play(name, follow.transform.WorldMatrix(), tint);
    if (effect)
        effect->Object().SetParent(&follow, true);
    return effect;
}

void EffectPool::Hold(bool isHeld)
{
    for (auto const& effect : effects)
        if (effect)
            effect->Hold(isHeld);
}

void EffectPool::ClearAll()
{
    for (auto const& effect : effects)
        if (effect)
            effect->Clear();
}

}
