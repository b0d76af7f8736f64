// Plays effects on objects that it uses again and again.
#pragma once

#include "platform/Enum.h"
#include "platform/world/Effect.h"

namespace platform {

/// What happens when as many play as may.
ENUM(PoolPolicy,
    Grow,            ///< there is no limit
    TakeOldest,      ///< the one that has played longest makes way
    Refuse)          ///< the new one is left out

class EffectPool : public Component
{
public:
    PoolPolicy policy = PoolPolicy::Grow;
    int limit = 0;                   ///< for each name

    /// At a place in the world, or following an object. Null if it was refused. The pool takes it back once it has
    /// ended, so hold it as a Ref and ask whether it is still yours by its name.
    Effect* Play(std::string_view name, glm::mat4 const& place, Color const& tint = White);
    Effect* Play(std::string_view name, SceneObject& follow, Color const& tint = White);

    /// All that play now stand still, or go on.
    void Hold(bool isHeld);
    void ClearAll();

private:
    Effect* Take(std::string_view name);

    std::vector<Ref<Effect>> effects;        ///< the one that began last is the last

    FIELDS(EffectPool, policy, limit)
};

}
