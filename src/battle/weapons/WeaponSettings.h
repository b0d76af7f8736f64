// How extended weapons act, as content/battle/weapons.txt tells it.
#pragma once

#include "battle/HitStops.h"
#include "master/mecha/ExtendedWeapon.h"

namespace ziz::Battle {

/// What a hit does.
ENUM(WeaponHit, AttackOnly, BuffOnly, AttackAndBuff)

/// What flies out of a weapon.
struct WeaponShot
{
    std::string effect;              ///< of content/world/effects
    float size = 1;
    float speed = 0, life = 1;
    int pierce = 1;                  ///< enemies that it goes through
    int splinters = 0;               ///< that stay in them, and hurt one after the other
    float shrink = 0;                ///< percent, with each enemy that it rolls over
    int sound = 0;                   ///< of its flight

    FIELDS(WeaponShot, effect, size, speed, life, pierce, splinters, shrink, sound)
};

/// How it is thrown, if it flies in a bow.
struct WeaponThrow
{
    float distance = 0;              ///< at most
    float time = 1, gravity = -80;

    FIELDS(WeaponThrow, distance, time, gravity)
};

/// What it does where it arrives; nothing without a radius.
struct WeaponBurst
{
    float radius = 0, life = 0.2f;
    int sound = 0;

    FIELDS(WeaponBurst, radius, life, sound)
};

/// How many targets it gathers before it begins.
struct WeaponLocks
{
    int count = 0, perTarget = 1;

    FIELDS(WeaponLocks, count, perTarget)
};

/// The small machine that comes when it is used.
struct WeaponDrone
{
    std::string model;
    float cruise = 60, leash = 60;   ///< speed on its way, and how far from its unit it goes
    float rush = 0;                  ///< speed at its target
    float radius = 0, near = 5;      ///< whom it meets on its rush, and how near it strikes
    float searchInterval = 2;

    FIELDS(WeaponDrone, model, cruise, leash, rush, radius, near, searchInterval)
};

/// Each kind has the parts that it needs. Lengths are in world units, times in seconds.
struct WeaponSetting
{
    ExpandWeaponKind kind{};
    int variation = 0;               ///< of the weapons of this kind

    WeaponHit hit{};
    bool meetsShields = true;
    HitStopParameter hitStop;

    int count = 1;                   ///< shots or blows of one use
    float interval = 0;              ///< between them
    int hits = 1;                    ///< of each one on whom it meets
    float lasts = 1;                 ///< a blow, a spell or a drone
    float range = 0, width = 0;      ///< where it strikes or looks for targets: a circle without a width

    WeaponShot shot;
    WeaponThrow thrown;
    WeaponBurst burst;
    WeaponLocks locks;
    WeaponDrone drone;

    std::string flash;               ///< is seen where it strikes or leaves
    float size = 1;                  ///< of that
    std::string hitEffect;           ///< is seen on whom it hits, or where it bursts
    float hitTurn = 0;               ///< of that, in degrees from the way of the blow
    int sound = 0;

    /// Null if nobody has told how this kind acts. A variation that none tells of acts like the first.
    static WeaponSetting const* Find(ExpandWeaponKind kind, int variation);
    /// What nobody would see of it, told to who writes that file.
    std::vector<std::string> MissingEffects() const;

    FIELDS(WeaponSetting, kind, variation, hit, meetsShields, hitStop, count, interval, hits, lasts, range, width, shot, thrown, burst, locks, drone,
           flash, size, hitEffect, hitTurn, sound)
};

}
