// What an extended weapon does from the moment it is used until it may cool down.
#pragma once

#include "battle/weapons/ExtendedWeapon.h"

namespace ziz::Battle {

class WeaponUse
{
public:
    explicit WeaponUse(ExtendedWeapon& weapon);
    virtual ~WeaponUse() = default;

    /// One frame. False once it is over.
    virtual bool Update(float seconds) = 0;
    /// Its weapon stops, though it may not be over.
    virtual void Stop() {}

    /// Null if it can't begin: there is nobody to use it on.
    static std::unique_ptr<WeaponUse> Begin(ExtendedWeapon& weapon);

protected:
    /// Is heard, and marks whom a shot at this place will hit.
    void Aim(glm::vec3 place);

    /// Between the use and what leaves the unit first.
    static constexpr float WindUp = 0.2f;

    ExtendedWeapon& weapon;
    WeaponSetting const& setting;
    ZurUnit& unit;
};

/// What the unit's normal weapon fights; null if it has lost it.
Enemy* MainTargetOf(ExtendedWeapon const& weapon);

/// A use that begins with that target.
template <class Use>
std::unique_ptr<WeaponUse> UseOnMainTarget(ExtendedWeapon& weapon)
{
    auto* enemy = MainTargetOf(weapon);
    return enemy ? std::make_unique<Use>(weapon, *enemy) : nullptr;
}

using NewUse = std::unique_ptr<WeaponUse> (*)(ExtendedWeapon& weapon);

// The families of kinds
std::unique_ptr<WeaponUse> ShootGun(ExtendedWeapon& weapon);
std::unique_ptr<WeaponUse> ThrowBombs(ExtendedWeapon& weapon);
std::unique_ptr<WeaponUse> ThrowBoomerang(ExtendedWeapon& weapon);
std::unique_ptr<WeaponUse> ShootEnergyBall(ExtendedWeapon& weapon);
std::unique_ptr<WeaponUse> LaunchMissile(ExtendedWeapon& weapon);
std::unique_ptr<WeaponUse> LockOnAndLaunch(ExtendedWeapon& weapon);
std::unique_ptr<WeaponUse> StrikeAround(ExtendedWeapon& weapon);
std::unique_ptr<WeaponUse> Enchant(ExtendedWeapon& weapon);
std::unique_ptr<WeaponUse> CallGunDrone(ExtendedWeapon& weapon);
std::unique_ptr<WeaponUse> CallRamDrone(ExtendedWeapon& weapon);
std::unique_ptr<WeaponUse> CallCutDrone(ExtendedWeapon& weapon);

}
