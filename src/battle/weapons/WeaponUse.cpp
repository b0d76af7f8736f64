#include "battle/weapons/WeaponUse.h"

#include "battle/Regions.h"
#include "battle/units/ZurUnit.h"
#include "utility/Sequences.h"

namespace ziz::Battle {

namespace {

using enum ExpandWeaponKind;

constexpr std::pair<ExpandWeaponKind, NewUse> uses[] = {
    {Smoothbore, ShootGun}, {PenetrationBullet, ShootGun}, {ExplosionBullet, ShootGun}, {EnergyBall, ShootEnergyBall},
    {GrenadeLauncher, ThrowBombs}, {BombShot, ThrowBombs}, {Boomerang, ThrowBoomerang},
    {Missile, LaunchMissile}, {MultiLockMissile, LockOnAndLaunch}, {Javelin, LockOnAndLaunch},
    {AssaultArmor, StrikeAround}, {DiffusionBullet, StrikeAround}, {FrontShockWave, StrikeAround}, {PerimetryShockWave, StrikeAround},
    {RandomDance, StrikeAround}, {PursuitEnchantment, Enchant},
    {ShotterDrone, CallGunDrone}, {MeleeDrone, CallRamDrone}, {LaiDrone, CallCutDrone}};

}

WeaponUse::WeaponUse(ExtendedWeapon& weapon) : weapon(weapon), setting(*weapon.setting), unit(weapon.unit) {}

void WeaponUse::Aim(glm::vec3 place)
{
    weapon.Mark(EnemiesIn(unit.battle, Region::Circle(std::max(setting.burst.radius, 1.0f)), PlaceTowards(place, unit.Forward())));
    unit.battle.effects.Sound(setting.sound);
}

Enemy* MainTargetOf(ExtendedWeapon const& weapon) { return weapon.unit.attacker.MainTarget(); }

std::unique_ptr<WeaponUse> WeaponUse::Begin(ExtendedWeapon& weapon)
{
    auto const* found = FirstWith(uses, weapon.setting->kind, &std::pair<ExpandWeaponKind, NewUse>::first);
    return found ? found->second(weapon) : nullptr;
}

}
