// The player's pilots, ZURs and weapons.
#pragma once

#include "data/runtime/RuntimeBase.h"
#include "data/user/CharacterRecords.h"
#include "data/user/MechaRecords.h"
#include "master/character/Character.h"
#include "master/mecha/Weapon.h"
#include "master/mecha/Zur.h"

namespace data::rt {

class Character : public RuntimeBase<UserCharacter, Master::CharacterRecord>
{
public:
    using RuntimeBase::Init;
    void Init(std::shared_ptr<UserCharacter> const& user);

    int64_t Id() const { return userData ? userData->id : 0; }
    int CharacterId() const { return userData ? userData->characterId : 0; }
};

class ZUR : public RuntimeBase<UserZur, Master::ZurRecord>
{
public:
    using RuntimeBase::Init;
    void Init(std::shared_ptr<UserZur> const& user);

    int64_t Id() const { return userData ? userData->id : 0; }
    int ZurId() const { return userData ? userData->zurId : 0; }
};

class Weapon : public RuntimeBase<UserWeapon, Master::WeaponRecord>
{
public:
    using RuntimeBase::Init;
    void Init(std::shared_ptr<UserWeapon> const& user);

    int64_t Id() const { return userData ? userData->id : 0; }
    int WeaponId() const { return userData ? userData->weaponId : 0; }
};

}
