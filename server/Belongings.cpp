#include "server/Belongings.h"

#include "master/mecha/Weapon.h"
#include "master/mecha/WeaponAttack.h"
#include "master/mecha/Zur.h"

namespace server {

namespace {

constexpr int64_t recordsOfAPlayer = 1'000'000;

template <class Record>
Record& Add(PlayerData& player, RecordTable<Record>& table)
{
    auto record = std::make_shared<Record>();
    record->id = NewRecordId(player);
    record->userId = player.userStatus.id;
    record->acquisitionDate = ServerDate(ServerClock::NetworkDate());
    record->isNew = true;
    table.apend(record);
    return *record;
}

void Enter(PlayerData& player, UserDictionaryData& dictionary, int masterId)
{
    if (dictionary.Get(masterId))
        return;
    auto entry = dictionary.GetOrAdd(masterId);
    entry->id = NewRecordId(player);
    entry->userId = player.userStatus.id;
    entry->acquisitionDate = ServerDate(ServerClock::NetworkDate());
}

}

int64_t NewRecordId(PlayerData& player)
{
    return player.userStatus.id * recordsOfAPlayer + ++player.lastRecordNumber;
}

UserCharacter& GiveCharacter(PlayerData& player, int characterId)
{
    auto& character = Add(player, player.userCharacterData);
    character.characterId = characterId;
    Enter(player, player.characterDictionary, characterId);
    return character;
}

UserZur& GiveZur(PlayerData& player, int zurId)
{
    auto& zur = Add(player, player.userZurData);
    zur.zurId = zurId;
    zur.zurSkillLv = zur.passiveSkillLv_1 = zur.passiveSkillLv_2 = 1;
    if (auto const* master = Master::ZurMaster::GetById(zurId, zur.exceedLimitStage))
    {
        zur.durable = master->durable;
        zur.reload = master->reload;
    }
    Enter(player, player.zurDictionary, zurId);
    return zur;
}

UserWeapon& GiveWeapon(PlayerData& player, int weaponId)
{
    auto& weapon = Add(player, player.userWeaponData);
    weapon.weaponId = weaponId;
    if (auto const* master = Master::WeaponMaster::GetById(weaponId))
        if (auto const* row = Master::WeaponAttackMaster::GetLevel(master->attackId, weapon.level))
            weapon.attack = row->attack;
    Enter(player, player.weaponDictionary, weaponId);
    return weapon;
}

void GiveItem(PlayerData& player, int itemId, int amount)
{
    auto item = player.userItemData.GetOrAdd(itemId);
    if (item->id == 0)
    {
        item->id = NewRecordId(player);
        item->userId = player.userStatus.id;
        item->isNew = true;
    }
    item->amount += amount;
}

}
