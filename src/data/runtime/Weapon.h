// A weapon of the player's, or one that another player lends him.
#pragma once

#include "data/runtime/RuntimeBase.h"
#include "data/user/MechaRecords.h"
#include "master/mecha/RandomProperty.h"
#include "master/mecha/Weapon.h"

namespace data::rt {

/// The random properties of a unit's places, without the empty ones.
std::vector<Master::RandomPropertyRecord const*> PropertiesOf(std::initializer_list<int> ids);

/// Three of a table, by weight; 0 where it has none.
std::array<int, 3> DrawProperties(std::vector<Master::RandomPropertyTableRecord const*> const& table);

class Weapon : public RuntimeBase<UserWeapon, Master::WeaponRecord>
{
public:
    using RuntimeBase::Init;
    void Init(std::shared_ptr<UserWeapon> const& user);

    int64_t Id() const { return userData ? userData->id : 0; }
    int WeaponId() const { return userData ? userData->weaponId : 0; }
    int Level() const { return userData ? userData->level : 1; }

    int Attack() const { return userData ? userData->attack : 0; }
    int AttackRate() const { return AtLevel(&Master::WeaponRecord::attackRateMin, &Master::WeaponRecord::attackRateMax); }
    int Reload() const { return AtLevel(&Master::WeaponRecord::reloadMin, &Master::WeaponRecord::reloadMax); }
    int Capacity() const { return AtLevel(&Master::WeaponRecord::capacityMin, &Master::WeaponRecord::capacityMax); }
    /// The damage over time.
    int FirePower() const { return int(ziz::FirePower(Attack(), Capacity(), AttackRate(), Reload())); }

    /// The attack that weapons of its level usually have.
    int standardAttack() const;

    /// The properties that it was given, without empty places.
    std::vector<Master::RandomPropertyRecord const*> RandomProperties() const;

    /// What a draw of new ones might bring.
    std::array<int, 3> Reroll() const { return DrawProperties(Master::WeaponRandomPropertyMaster::GetByTableId(MasterRow().randomPropertyTableId)); }

    /// What was mounted on it, and what it always comes with. Null for none.
    Master::ExtendedWeaponRecord const* ExtendedWeapon_1() const;
    Master::ExtendedWeaponRecord const* UniqueExtendedWeapon() const;

    /// What it is worth when it is recycled.
    int RecyclePoint() const;
    bool cannotRecycle() const { return !isValid() || masterData->cannotRecycle; }

private:
    int AtLevel(int Master::WeaponRecord::*min, int Master::WeaponRecord::*max) const;
};

}
