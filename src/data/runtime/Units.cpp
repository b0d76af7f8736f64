#include "data/runtime/Units.h"

namespace data::rt {

void Character::Init(std::shared_ptr<UserCharacter> const& user)
{
    Init(user, user ? Master::CharacterMaster::GetById(user->characterId, user->exceedLimitStage) : nullptr);
}

void ZUR::Init(std::shared_ptr<UserZur> const& user)
{
    Init(user, user ? Master::ZurMaster::GetById(user->zurId, user->exceedLimitStage) : nullptr);
}

void Weapon::Init(std::shared_ptr<UserWeapon> const& user)
{
    Init(user, user ? Master::WeaponMaster::GetById(user->weaponId) : nullptr);
}

}
