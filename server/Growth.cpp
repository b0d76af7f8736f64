#include "server/Growth.h"

#include "master/character/Character.h"
#include "master/character/Experience.h"
#include "server/Missions.h"
#include "server/Wallet.h"

namespace server {

int LevelOf(UserCharacter const& pilot)
{
    auto const& master = Master::OrDefault(Master::CharacterMaster::GetById(pilot.characterId, pilot.exceedLimitStage));
    return Master::OrDefault(Master::CharacterExpMaster::GetLevelData(master.expId, pilot.exp)).level;
}

void AddExp(PlayerData& player, UserCharacter& pilot, int exp)
{
    auto const& master = Master::OrDefault(Master::CharacterMaster::GetById(pilot.characterId, pilot.exceedLimitStage));
    auto const& last = Master::OrDefault(Master::CharacterExpMaster::GetLevelDataByLevel(master.expId, master.levelMax));
    pilot.exp = int(std::clamp<int64_t>(int64_t(pilot.exp) + exp, pilot.exp, std::max(last.totalExp, pilot.exp)));
    Reach(player, Deed::PilotLevel, LevelOf(pilot));
}

void AddPlayerExp(PlayerData& player, int exp)
{
    auto& status = player.userStatusData;
    status.playerExp += std::max(exp, 0);
    auto const& row = Master::OrDefault(Master::PlayerExpMaster::GetLevelData(status.playerExp));
    if (row.level <= status.playerLevel)
        return;
    status.playerLevel = row.level;
    status.staminaMax = std::max(row.staminaMax, status.staminaMax);
    GiveStamina(player, status.staminaMax);
}

}
