#include "server/Squads.h"

#include "master/character/Character.h"
#include "master/mecha/Zur.h"
#include "server/Refusal.h"

namespace server {

Records<UserOrganize> UnitsOfSquad(PlayerData const& player, int organizeNumber, int withoutUnit)
{
    return player.userOrganizeData.Where([&](UserOrganize const& place) {
        return place.organizeNumber == organizeNumber && place.isValid() && place.unitNumber != withoutUnit;
    });
}

std::vector<int64_t> PilotsOf(Records<UserOrganize> const& units)
{
    std::vector<int64_t> pilots;
    for (auto const& unit : units)
        pilots.push_back(unit->userCharacterId);
    return pilots;
}

std::vector<int64_t> SupportersOf(Records<UserOrganize> const& units)
{
    std::vector<int64_t> supporters;
    for (auto const& unit : units)
        if (unit->supportUserCharacterId != 0)
            supporters.push_back(unit->supportUserCharacterId);
    return supporters;
}

int StaminaOf(PlayerData const& player, Records<UserOrganize> const& units)
{
    int stamina = 0;
    for (auto const& unit : units)
        stamina += StaminaOfUnit(player, unit->userCharacterId, unit->userZurId);
    return stamina;
}

int StaminaOfUnit(PlayerData const& owner, int64_t pilotId, int64_t zurId)
{
    auto pilot = owner.userCharacterData.getById(pilotId);
    auto zur = owner.userZurData.getById(zurId);
    if (!pilot || !zur)
    {
        pilot = owner.userCharacterData.getById(owner.userStatus.unitCharacterId);
        zur = owner.userZurData.getById(owner.userStatus.unitZurId);
    }
    if (!pilot || !zur)
        throw Refusal(Code::Malformed, "this player lends no unit");
    return Master::OrDefault(Master::CharacterMaster::GetById(pilot->characterId, pilot->exceedLimitStage)).stamina() +
           Master::OrDefault(Master::ZurMaster::GetById(zur->zurId, zur->exceedLimitStage)).stamina();
}

}
