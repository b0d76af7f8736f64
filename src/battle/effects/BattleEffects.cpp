#include "battle/effects/BattleEffects.h"

#include "app/sound/Sound.h"
#include "battle/BattleContext.h"
#include "framework/sound/SoundManagement.h"
#include "platform/world/Model.h"
#include "platform/world/Stage.h"

#include <glm/gtx/norm.hpp>

namespace ziz::Battle {

namespace {

constexpr int MostAmongMany = 6;

glm::mat4 PlaceOf(glm::vec3 place, EffectLook const& look)
{
    glm::mat4 const turn = glm::length2(look.way) < 1e-6f ? glm::mat4(1) : glm::mat4_cast(glm::quatLookAtLH(glm::normalize(look.way), glm::vec3(0, 1, 0)));
    return PlaceAt(place) * turn * PlaceAt({}, {}, glm::vec3(look.scale));
}

}

EffectPool* BattleEffects::PoolFor(EffectLook const& look, bool isAmongMany)
{
    if (!battle.world || (battle.setup.areEffectsOff && !look.isVital))
        return nullptr;
    auto& pool = isAmongMany ? many : look.isHeld ? held : few;
    if (!pool)
    {
        pool = battle.world->AddChild("Effects").Add<EffectPool>();
        if (isAmongMany)
            pool->policy = PoolPolicy::TakeOldest, pool->limit = MostAmongMany;
    }
    return pool.Get();
}

Effect* BattleEffects::Play(std::string_view name, glm::vec3 place, EffectLook const& look)
{
    auto* pool = PoolFor(look, false);
    return pool ? pool->Play(name, PlaceOf(place, look), look.tint) : nullptr;
}

Effect* BattleEffects::PlayAmongMany(std::string_view name, glm::vec3 place, EffectLook const& look, SceneObject* holder)
{
    auto* pool = PoolFor(look, true);
    auto* effect = pool ? pool->Play(name, PlaceOf(place, look), look.tint) : nullptr;
    if (effect && holder)
        effect->Object().SetParent(holder, true);
    return effect;
}

Effect* BattleEffects::Follow(std::string_view name, SceneObject& object, EffectLook const& look)
{
    auto* pool = PoolFor(look, false);
    if (!pool)
        return nullptr;
    auto* effect = pool->Play(name, object, look.tint);
    if (effect)
        effect->Object().transform.localScale *= look.scale;
    return effect;
}

Ref<Effect> BattleEffects::Hang(std::string_view name, SceneObject& object, glm::vec3 place, EffectLook const& look) const
{
    if (battle.setup.areEffectsOff && !look.isVital)
        return nullptr;
    auto& child = object.AddChild(std::string(name));
    child.transform.localPosition = place;
    child.transform.localScale = glm::vec3(look.scale);
    auto& effect = child.Add<Effect>();
    effect.name = name;
    effect.tint = look.tint;
    effect.playsAtOnce = false;
    return effect;
}

void BattleEffects::Hold(bool isHeld) const
{
    for (auto const& pool : {many, held})
        if (pool)
            pool->Hold(isHeld);
}

Ref<Modules::SoundElement> BattleEffects::Sound(int masterId) const
{
    return battle.world && masterId != 0 ? ziz::Sound::Se(masterId) : nullptr;
}

Ref<Modules::SoundElement> BattleEffects::Sound(Modules::Cue const& cue) const
{
    return battle.world ? ziz::Sound::Se(cue) : nullptr;
}

Color BattleEffects::Dust() const
{
    return Stage::Current()->ground.low;
}

}
