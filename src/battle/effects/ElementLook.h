// How attacks look and sound by their element, as content/battle/elements.txt tells it.
#pragma once

#include "platform/graphics/Color.h"
#include "rules/DamageResult.h"

namespace ziz::Battle {

/// Effects are of content/world/effects, sounds of the enemies'. An empty name is nothing.
struct ElementLook
{
    AttributeEffect element{};
    std::optional<Color> trail;      ///< none: in the colour of the machine's engine
    std::string bullet, slash;
    // What is seen and heard of whom it meets: a shot, a blow, and what burns or eats on
    std::string shotHit, blowHit, wear;
    std::string shotSound, blowSound, wearSound;

    /// An element without a look of its own has the first one's.
    static ElementLook const& Of(AttributeEffect element);

    FIELDS(ElementLook, element, trail, bullet, slash, shotHit, blowHit, wear, shotSound, blowSound, wearSound)
};

}
