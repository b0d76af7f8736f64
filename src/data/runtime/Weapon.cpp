#include "data/runtime/Weapon.h"

namespace data::rt {

void Weapon::Init(std::shared_ptr<UserWeapon> const& user)
{
    Init(user, user ? Master::WeaponMaster::GetById(user->weaponId) : nullptr);
}

int Weapon::standardAttack() const
{
    if (!userData)
        return 0;
    auto const* exact = Master::WeaponAttackMaster::GetByUserWeapon(MasterRow().attackId, userData->level, userData->attack);
    return OrDefault(exact ? exact : MasterRow().getWeaponAttackTable(userData->level)).standardAttack;
}

Master::ExtendedWeaponRecord const* Weapon::ExtendedWeapon_1() const
{
    return userData ? Master::ExtendedWeaponMaster::GetById(userData->extendedWeaponId_1) : nullptr;
}

Master::ExtendedWeaponRecord const* Weapon::UniqueExtendedWeapon() const
{
    return Master::ExtendedWeaponMaster::GetById(MasterRow().uniqueExtendedWeaponId);
}

}
