// Another weapon that a state puts into a unit's hand for a while, as content/battle/styles.txt tells it.
#pragma once

#include "platform/Type.h"

namespace ziz::Battle {

struct FightingStyle
{
    int id = 0;                      ///< by which states name it
    int weaponKind = 0;              ///< whose movements and swings it has
    std::string weapon;              ///< the model
    float sight = 0, reach = 0;
    int hitSound = 0;                ///< a row of the sounds; 0 for none

    static FightingStyle const* Find(int id);

    FIELDS(FightingStyle, id, weaponKind, weapon, sight, reach, hitSound)
};

}
