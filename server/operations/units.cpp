// A player's pilots, ZURs, weapons and squads, and their encyclopedia.
#include "api/SyncRecords.h"
#include "api/UnitRecords.h"
#include "master/character/Character.h"
#include "master/mecha/Weapon.h"
#include "master/mecha/Zur.h"
#include "server/Missions.h"
#include "server/operations/Checks.h"
#include "server/operations/Families.h"

#include <set>

namespace server {

namespace {

CHARACTER_INFO_RES Characters(PlayerView const& player) { return {player.data.userCharacterData.data, {}}; }
ZUR_INFO_RES Zurs(PlayerView const& player) { return {player.data.userZurData.data}; }
WEAPON_INFO_RES Weapons(PlayerView const& player) { return {player.data.userWeaponData.data}; }
ORGANIZE_INFO_RES Squads(PlayerView const& player) { return {.userOrganizeData = player.data.userOrganizeData.data}; }

DICT_INFO_RES Encyclopedia(PlayerView const& player)
{
    auto const& data = player.data;
    return {data.userDictCharacter.data, data.userDictZur.data, data.userDictWeapon.data, data.userDictExtendedWeapon.data};
}

template <class Member>
void Set(Member& member, std::optional<Member> const& wanted)
{
    member = wanted.value_or(member);
}

ChangedRecords UpdateCharacters(Player& player, CHARACTER_UPDATE_REQ const& request)
{
    for (auto const& change : request.character)
    {
        auto& pilot = Owned(player.data.userCharacterData, change.id);
        Set(pilot.isNew, change.isNew);
        if (change.skinId.value_or(0) != 0 && Master::OrDefault(Master::CharacterMaster::GetById(pilot.characterId, 1)).skinSetId == 0)
            throw Refusal(Code::Malformed, "this pilot has no other skins");
        Set(pilot.skinId, change.skinId);
    }
    return {};
}

/// A weapon is carried by one ZUR, of its own kind.
void Arm(PlayerData& player, UserZur& zur, int64_t userWeaponId)
{
    if (userWeaponId != 0)
    {
        auto const& weapon = Owned(player.userWeaponData, userWeaponId);
        auto const& master = Master::OrDefault(Master::ZurMaster::GetById(zur.zurId, zur.exceedLimitStage));
        if (Master::OrDefault(Master::WeaponMaster::GetById(weapon.weaponId)).weaponKind != master.weaponKind)
            throw Refusal(Code::Malformed, "this ZUR can't carry such weapons");
        player.userZurData.removeWeapons({&userWeaponId, 1});
        Count(player, Deed::ArmZur);
    }
    zur.userWeaponId = userWeaponId;
}

ChangedRecords UpdateZurs(Player& player, ZUR_UPDATE_REQ const& request)
{
    for (auto const& change : request.zur)
    {
        auto& zur = Owned(player.data.userZurData, change.id);
        Set(zur.isNew, change.isNew);
        Set(zur.isLocked, change.isLocked);
        if (change.userWeaponId)
            Arm(player.data, zur, *change.userWeaponId);
    }
    return {};
}

ChangedRecords UpdateWeapons(Player& player, WEAPON_UPDATE_REQ const& request)
{
    for (auto const& change : request.weapon)
    {
        auto& weapon = Owned(player.data.userWeaponData, change.id);
        Set(weapon.isNew, change.isNew);
        Set(weapon.isLocked, change.isLocked);
    }
    return {};
}

/// Nobody is in a squad twice, nor supports himself or another while he fights.
void CheckSquad(PlayerData const& player, int organizeNumber)
{
    std::set<int64_t> taken;  // no two records of a player have the same id
    for (auto const& place : player.userOrganizeData.Where(&UserOrganize::organizeNumber, organizeNumber))
        for (int64_t const id : {place->userCharacterId, place->supportUserCharacterId, place->userZurId})
            if (id != 0 && !taken.insert(id).second)
                throw Refusal(Code::Malformed, "a pilot or ZUR has two places in a squad");
}

ChangedRecords UpdateSquads(Player& player, ORGANIZE_UPDATE_REQ const& request)
{
    auto& data = player.data;
    std::set<int> changed;
    for (auto const& change : request.organize)
    {
        auto& place = Owned(data.userOrganizeData, change.id);
        CheckOwnedOrNone(data.userCharacterData, change.userCharacterId);
        CheckOwnedOrNone(data.userCharacterData, change.supportUserCharacterId);
        CheckOwnedOrNone(data.userZurData, change.userZurId);
        place.userCharacterId = change.userCharacterId;
        place.supportUserCharacterId = change.supportUserCharacterId;
        place.userZurId = change.userZurId;
        changed.insert(place.organizeNumber);
    }
    for (int const squad : changed)
        CheckSquad(data, squad);
    CheckTutorialStep(request.tutorialStep);
    data.tutorialStep = std::max(data.tutorialStep, request.tutorialStep);
    Count(data, Deed::FormSquad);
    return {};
}

APP_SETUP_RES SetUp(Player& player, APP_SETUP_REQ const& request)
{
    auto& places = player.data.userOrganizeData.data;
    if (request.pattern < 1 || request.pattern > 2 || player.data.tutorialStep > TutorialStep::AppSetup || places.size() < 2)
        throw Refusal(Code::Malformed, "there is no such beginning");
    CheckTutorialStep(request.tutorialStep);
    player.data.tutorialStep = std::max(player.data.tutorialStep, request.tutorialStep);
    if (request.pattern == 2)
    {
        std::swap(places[0]->userCharacterId, places[1]->userCharacterId);
        std::swap(places[0]->userZurId, places[1]->userZurId);
    }
    APP_SETUP_RES reply;
    for (auto const& pilot : player.data.userCharacterData.data)
        reply.acquiredItem.push_back({ItemContainerType::Character, pilot->characterId, 1});
    for (auto const& zur : player.data.userZurData.data)
        reply.acquiredItem.push_back({ItemContainerType::Zur, zur->zurId, 1});
    return reply;
}

}

Operations UnitOperations()
{
    static constexpr Operation operations[] = {
        On<SetUp>("app/setup"),
        On<Characters>("character/info"),
        On<UpdateCharacters>("character/update"),
        On<Encyclopedia>("dict/info"),
        On<Squads>("organize/info"),
        On<UpdateSquads>("organize/update"),
        On<Weapons>("weapon/info"),
        On<UpdateWeapons>("weapon/update"),
        On<Zurs>("zur/info"),
        On<UpdateZurs>("zur/update"),
    };
    return operations;
}

}
