// How extended weapons act, as content/battle/weapons.txt tells it.
#pragma once

#include "battle/HitStops.h"
#include "master/mecha/ExtendedWeapon.h"

namespace ziz::Battle {

/// What a hit does.
ENUM(WeaponHit, AttackOnly, BuffOnly, AttackAndBuff)

/// Each kind reads what it needs. Lengths are in world units, times in seconds.
struct WeaponSetting
{
    ExpandWeaponKind kind{};
    int variation = 0;               ///< of the weapons of this kind

    WeaponHit hit{};
    int count = 1;                   ///< shots or blows of one use
    float interval = 0;              ///< between them
    int hits = 1;                    ///< of each one on whom it meets
    bool meetsShields = true;
    HitStopParameter hitStop;

    // What flies, and how long a blow or a spell lasts
    float speed = 0, life = 1;
    int pierce = 1;                  ///< enemies that it goes through
    float distance = 75;             ///< how far bombs and boomerangs are thrown at most
    float flight = 1, gravity = -80; ///< of bombs
    float shrink = 10;               ///< percent, with each hit of an energy ball
    float blast = 0, blastLife = 0.2f;

    // Where it strikes or looks for targets: a circle without a width
    float range = 0, width = 0;
    int locks = 4, locksPerTarget = 1;

    // Drones
    std::string model;
    float cruise = 60, leash = 60;   ///< speed on its way, and how far from its unit it goes
    float searchInterval = 2;
    float near = 5;                  ///< enough to strike

    // What is seen and heard of it
    std::string effect;              ///< of what flies
    std::string flash;               ///< where it strikes or leaves
    float size = 1;
    int sound = 0, flightSound = 0, burstSound = 0;

    /// Null if nobody has told how this kind acts. A variation that none tells of acts like the first.
    static WeaponSetting const* Find(ExpandWeaponKind kind, int variation);

    FIELDS(WeaponSetting, kind, variation, hit, count, interval, hits, meetsShields, hitStop, speed, life, pierce, distance, flight, gravity,
           shrink, blast, blastLife, range, width, locks, locksPerTarget, model, cruise, leash, searchInterval, near, effect, flash, size,
           sound, flightSound, burstSound)
};

}
