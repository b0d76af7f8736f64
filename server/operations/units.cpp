// A player's pilots, ZURs, weapons and squads, and their encyclopedia.
#include "api/SyncRecords.h"
#include "server/operations/Families.h"

namespace server {

namespace {

CHARACTER_INFO_RES Characters(PlayerView const& player)
{
    return {player.data.userCharacterData.data, player.data.userCharacterProfileData.data};
}

ZUR_INFO_RES Zurs(PlayerView const& player) { return {player.data.userZurData.data}; }
WEAPON_INFO_RES Weapons(PlayerView const& player) { return {player.data.userWeaponData.data}; }

ORGANIZE_INFO_RES Squads(PlayerView const& player)
{
    return {player.data.userOrganizeNameData.data, player.data.userOrganizeData.data};
}

DICT_INFO_RES Encyclopedia(PlayerView const& player)
{
    auto const& data = player.data;
    return {data.characterDictionary.data, data.zurDictionary.data, data.weaponDictionary.data, data.extendedWeaponDictionary.data};
}

}

Operations UnitOperations()
{
    static constexpr Operation operations[] = {
        On<Characters>("character/info"), On<Zurs>("zur/info"),       On<Weapons>("weapon/info"),
        On<Squads>("organize/info"),      On<Encyclopedia>("dict/info"),
    };
    return operations;
}

}
