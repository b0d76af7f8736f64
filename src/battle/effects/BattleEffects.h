// What shoots, bursts and burns in a battle, and what is heard of it. Dark and silent in a battle that nobody sees.
#pragma once

#include "platform/world/EffectPool.h"

namespace Modules {
struct Cue;
class SoundElement;
}

namespace ziz::Battle {

class BattleContext;

struct EffectLook
{
    glm::vec3 way{0, 0, 1};      ///< where it points; what hits someone points at where the blow came from
    float scale = 1;
    Color tint = White;
    bool isVital = false;        ///< shows though the player has switched effects off
    bool isHeld = false;         ///< stands still while a pilot's skill runs that began after it
};

class BattleEffects
{
public:
    explicit BattleEffects(BattleContext const& battle) : battle(battle) {}

    /// By a name of content/world/effects. Null if it isn't shown. It may serve others once it has ended: hold it as a Ref,
    /// and only if it plays until it is stopped.
    Effect* Play(std::string_view name, glm::vec3 place, EffectLook const& look = {});
    /// Moves with the object, and ends with it.
    Effect* Follow(std::string_view name, SceneObject& object, EffectLook const& look = {});
    /// The same as Play, for what comes in crowds: of each name only a few show at once, the latest ones. `holder` takes it along.
    Effect* PlayAmongMany(std::string_view name, glm::vec3 place, EffectLook const& look = {}, SceneObject* holder = nullptr);
    /// The crowds that play now stand still, or go on, and with them whatever is to.
    void Hold(bool isHeld) const;

    /// By a number of the sound table.
    Ref<Modules::SoundElement> Sound(int masterId) const;
    Ref<Modules::SoundElement> Sound(Modules::Cue const& cue) const;

    /// The colour of what feet and burners throw up here.
    Color Dust() const;

    /// One that an object keeps, to play and stop it again and again. Hidden with the others if the player wants it so.
    Ref<Effect> Hang(std::string_view name, SceneObject& object, glm::vec3 place = glm::vec3(0), EffectLook const& look = {}) const;

private:
    EffectPool* PoolFor(EffectLook const& look, bool isAmongMany);

    BattleContext const& battle;
    Ref<EffectPool> few, many, held;
};

}
