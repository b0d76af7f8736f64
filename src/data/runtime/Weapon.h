// A weapon of the player's, or one that another player lends him.
#pragma once

#include "data/runtime/RuntimeBase.h"
#include "data/user/MechaRecords.h"
#include "master/mecha/Weapon.h"

namespace data::rt {

class Weapon : public RuntimeBase<UserWeapon, Master::WeaponRecord>
{
public:
    using RuntimeBase::Init;
    void Init(std::shared_ptr<UserWeapon> const& user);

    int64_t Id() const { return userData ? userData->id : 0; }
    int WeaponId() const { return userData ? userData->weaponId : 0; }

    /// The attack that weapons of its level usually have.
    int standardAttack() const;

    /// What was mounted on it, and what it always comes with. Null for none.
    Master::ExtendedWeaponRecord const* ExtendedWeapon_1() const;
    Master::ExtendedWeaponRecord const* UniqueExtendedWeapon() const;
};

}
