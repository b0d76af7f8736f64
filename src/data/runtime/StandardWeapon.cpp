#include "data/runtime/StandardWeapon.h"

#include "master/mecha/Weapon.h"

namespace data::rt {

std::shared_ptr<UserWeapon> StandardWeapon(int weaponId)
{
    auto const record = std::make_shared<UserWeapon>();
    record->weaponId = weaponId;
    record->attack = ziz::Master::OrDefault(ziz::Master::WeaponMaster::GetById(weaponId)).attackMin();
    return record;
}

}
