// Another weapon that a state puts into a unit's hand for a while, as content/battle/styles.txt tells it.
#pragma once

#include "master/Enums.h"
#include "master/skill/SkillEnums.h"

namespace ziz::Battle {

struct FightingStyle
{
    int id = 0;                      ///< by which states name it
    int weaponKind = 0;              ///< whose movements and swings it has
    std::string weapon;              ///< the model
    data::rt::HoldType hold{};
    float sight = 0, reach = 0;
    float power = 10000;             ///< of a hit, in ten thousandths
    AttackRegionType region{};       ///< whom a blow meets, if `range` says how far; else whoever the swing does
    float range = 0, width = 0;
    int hitSound = 0;                ///< a row of the sounds; 0 for none
    std::string hitEffect;           ///< of content/world/effects; empty: the usual one

    static FightingStyle const* Find(int id);

    FIELDS(FightingStyle, id, weaponKind, weapon, hold, sight, reach, power, region, range, width, hitSound, hitEffect)
};

}
