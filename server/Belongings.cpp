#include "server/Belongings.h"

#include "data/GameDay.h"
#include "data/runtime/Dictionary.h"
#include "master/character/Character.h"
#include "master/item/Item.h"
#include "master/mecha/Weapon.h"
#include "master/mecha/WeaponAttack.h"
#include "master/mecha/Zur.h"
#include "utility/Time.h"

namespace server {

namespace {

constexpr int64_t recordsOfAPlayer = 1'000'000;

template <class Record>
Record& Add(PlayerData& player, RecordTable<Record>& table)
{
    auto record = std::make_shared<Record>();
    record->id = NewRecordId(player);
    record->userId = player.userStatusData.id;
    record->acquisitionDate = ServerDate(ServerClock::NetworkDate());
    record->isNew = true;
    table.apend(record);
    return *record;
}

/// In percent.
template <class Table>
int ShareOf(UserDictionaryData const& known, int Table::Record::*id)
{
    int all = 0, had = 0;
    auto const now = ServerClock::NetworkDate();
    for (auto const* row : Table::GetAllRecords())
        if (data::rt::IsInDictionary(*row, now))
        {
            ++all;
            had += known.Get(row->*id) != nullptr;
        }
    return all > 0 ? 100 * had / all : 0;
}

void Enter(PlayerData& player, UserDictionaryData& dictionary, int masterId)
{
    if (dictionary.Get(masterId))
        return;
    auto entry = dictionary.GetOrAdd(masterId);
    entry->id = NewRecordId(player);
    entry->userId = player.userStatusData.id;
    entry->acquisitionDate = ServerDate(ServerClock::NetworkDate());
    RateCollection(player);
}

}

void RateCollection(PlayerData& player)
{
    player.userStatusData.characterCollectionRate = ShareOf<Master::CharacterMaster>(player.userDictCharacter, &Master::CharacterRecord::characterId);
    player.userStatusData.zurCollectionRate = ShareOf<Master::ZurMaster>(player.userDictZur, &Master::ZurRecord::zurId);
}

int64_t NewRecordId(PlayerData& player)
{
    return player.userStatusData.id * recordsOfAPlayer + ++player.lastRecordNumber;
}

UserCharacter& GiveCharacter(PlayerData& player, int characterId)
{
    auto& character = Add(player, player.userCharacterData);
    character.characterId = characterId;
    Enter(player, player.userDictCharacter, characterId);
    return character;
}

UserZur& GiveZur(PlayerData& player, int zurId)
{
    auto& zur = Add(player, player.userZurData);
    zur.zurId = zurId;
    zur.zurSkillLv = zur.passiveSkillLv_1 = zur.passiveSkillLv_2 = 1;
    SetLimitBreak(zur, zur.exceedLimitStage);
    Enter(player, player.userDictZur, zurId);
    return zur;
}

void SetLimitBreak(UserZur& zur, int stage)
{
    auto const& master = Master::OrDefault(Master::ZurMaster::GetById(zur.zurId, stage));
    zur.exceedLimitStage = stage;
    zur.durable = master.durable;
    zur.reload = master.reload;
}

UserWeapon& GiveWeapon(PlayerData& player, int weaponId)
{
    auto& weapon = Add(player, player.userWeaponData);
    weapon.weaponId = weaponId;
    if (auto const* master = Master::WeaponMaster::GetById(weaponId))
    {
        if (auto const* row = Master::WeaponAttackMaster::GetLevel(master->attackId, weapon.level))
            weapon.attack = row->attack;
        MeetExtendedWeapon(player, master->uniqueExtendedWeaponId);
    }
    Enter(player, player.userDictWeapon, weaponId);
    return weapon;
}

void MeetExtendedWeapon(PlayerData& player, int extendedWeaponId)
{
    if (extendedWeaponId != 0)
        Enter(player, player.userDictExtendedWeapon, extendedWeaponId);
}

/// Those of a day expire together.
static void GiveExpiring(PlayerData& player, Master::ItemRecord const& item, int amount)
{
    auto const now = ServerClock::NetworkDate();
    auto const end = item.expireType == ItemExpireType::Date ? Utility::DateTimeParse(item.expireDate)
                                                             : DailyNextTime(now + std::chrono::days(item.expireSpan));
    for (auto const& stack : player.userItemExpireData.getItems(item.id))
        if (stack->expireDate.Date() == end)
        {
            stack->amount += amount;
            return;
        }
    UserItemExpire const stack{.id = NewRecordId(player), .userId = player.userStatusData.id, .itemId = item.id, .amount = amount,
                               .issueDate = ServerDate(now), .expireDate = ServerDate(end), .isNew = true};
    player.userItemExpireData.apend(std::make_shared<UserItemExpire>(stack));
}

void GiveItem(PlayerData& player, int itemId, int amount)
{
    auto const* master = Master::ItemMaster::GetById(itemId);
    if (master && master->expireType != ItemExpireType::None)
        return GiveExpiring(player, *master, amount);
    auto item = player.userItemData.GetOrAdd(itemId);
    if (item->id == 0)
    {
        item->id = NewRecordId(player);
        item->userId = player.userStatusData.id;
        item->isNew = true;
    }
    item->amount += amount;
}

}
