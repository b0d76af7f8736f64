#include "server/NewPlayer.h"

#include "data/system/TutorialManager.h"
#include "master/character/Character.h"
#include "master/character/Experience.h"
#include "master/mecha/Weapon.h"
#include "master/mecha/Zur.h"
#include "server/Belongings.h"

#include <ranges>
#include <map>

namespace server {

namespace {

constexpr int pilots = 6, zurs = 6, weapons = 8;
constexpr int squads = 10, unitsOfSquad = 4;
constexpr int money = 10'000, dia = 1'000, expeditions = 2;

void SetStatus(UserStatus& status, int64_t id, std::string const& name)
{
    ServerDate const now(ServerClock::NetworkDate());
    status.id = id;
    status.playerId = std::to_string(id);
    status.playerName = name;
    status.playerLevel = 1;
    if (auto const* level = Master::PlayerExpMaster::GetLevel(1))
        status.staminaMax = level->staminaMax;
    status.stamina = status.staminaMax;
    status.staminaTime = status.moneyDepositUpdateTime = now;
    status.money = money;
    status.diaFree = dia;
    status.expeditionSlotMax = expeditions;
    status.timeAttackFlag = 1;
}

bool IsBeforeFirstDraw(PlayerData const& player)
{
    return player.tutorialStep >= TutorialStep::AppSetup && player.tutorialStep <= TutorialStep::Gacha;
}

/// The commonest of each attribute: whoever comes better than they has one of them as support.
void GiveFewPilots(PlayerData& player)
{
    auto const rows = Master::CharacterMaster::Where(&Master::CharacterRecord::exceedLimitStage, 1);
    std::map<AttributeType, Master::CharacterRecord const*> commonest;
    for (auto const* row : rows)
        if (auto const*& found = commonest[row->attribute]; !found || row->rarity < found->rarity)
            found = row;
    for (auto const* row : rows)
        if (commonest[row->attribute] == row)
            GiveCharacter(player, row->characterId);
}

/// The first of each kind in the game's tables.
void GiveUnits(PlayerData& player)
{
    if (IsBeforeFirstDraw(player))
        GiveFewPilots(player);
    else
        for (auto const* row : Master::CharacterMaster::Where(&Master::CharacterRecord::exceedLimitStage, 1) | std::views::take(pilots))
            GiveCharacter(player, row->characterId);
    for (auto const* row : Master::ZurMaster::Where(&Master::ZurRecord::exceedLimitStage, 1) | std::views::take(zurs))
        GiveZur(player, row->zurId);
    for (auto const* row : Master::WeaponMaster::GetAllRecords() | std::views::take(weapons))
        GiveWeapon(player, row->id);
}

/// A ZUR carries only weapons of its own kind.
void ArmZurs(PlayerData& player)
{
    auto free = player.userWeaponData.data;
    for (auto const& zur : player.userZurData.data)
    {
        int const kind = Master::OrDefault(Master::ZurMaster::GetById(zur->zurId, zur->exceedLimitStage)).weaponKind;
        auto fitting = std::ranges::find_if(free, [&](auto const& weapon) {
            return Master::OrDefault(Master::WeaponMaster::GetById(weapon->weaponId)).weaponKind == kind;
        });
        if (fitting == free.end())
            continue;
        zur->userWeaponId = (*fitting)->id;
        free.erase(fitting);
    }
}

/// Every squad has all its places, though most are empty.
void FormSquads(PlayerData& player)
{
    auto const& characters = player.userCharacterData.data;
    auto const& zurs = player.userZurData.data;
    for (int squad = 1; squad <= squads; ++squad)
        for (int unit = 1; unit <= unitsOfSquad; ++unit)
        {
            auto place = std::make_shared<UserOrganize>();
            place->id = NewRecordId(player);
            place->userId = player.userStatusData.id;
            place->organizeNumber = squad;
            place->unitNumber = unit;
            if (squad == 1 && size_t(unit) <= std::min(characters.size(), zurs.size()))
            {
                place->userCharacterId = characters[unit - 1]->id;
                place->userZurId = zurs[unit - 1]->id;
            }
            player.userOrganizeData.apend(place);
        }
}

/// Others see him by his first pilot.
void SetProfile(PlayerData& player)
{
    auto& status = player.userStatusData;
    auto const& first = *player.userOrganizeData.data.front();
    status.unitCharacterId = first.userCharacterId;
    status.unitZurId = first.userZurId;
    if (auto pilot = player.userCharacterData.getById(first.userCharacterId))
    {
        status.playerIconKind = status.playerStaffKind = PlayerResourceKind::Character;
        status.playerIconId = status.playerStaffId = pilot->characterId;
    }
}

}

PlayerData NewPlayer(int64_t id, std::string const& name, int tutorialStep)
{
    PlayerData player;
    player.tutorialStep = tutorialStep;
    SetStatus(player.userStatusData, id, name);
    player.joined = ServerClock::NetworkDate();
    player.userQuestStatus.userId = id;
    GiveUnits(player);
    ArmZurs(player);
    FormSquads(player);
    SetProfile(player);
    return player;
}

}
