#include "server/Game.h"

#include "framework/KeyFileManager.h"
#include "master/character/Experience.h"
#include "utility/EnginePathUtility.h"

namespace server {

namespace {

int HighestLevel()
{
    auto const& levels = Master::PlayerExpMaster::GetAllRecords();
    return levels.empty() ? 1 : levels.back()->level;
}

AesCryptoKey ApiKey()
{
    KeyFileManager::CreateMissing(EnginePathUtility::StreamingAssetsPath());
    return KeyFileManager::Get(KeyType::Api).value();
}

}

Game::Game(std::filesystem::path const& data, std::filesystem::path const& content)
    : database(data / "players.sqlite"), masterFiles(content), assetFiles(content / "assets"),
      noticeFiles(content / "information"), demands(content / "information/Html/demands.txt"), storeSeal(data), key(ApiKey())
{
    constants = {.challengesLimit = 3, .paidChallengesLimit = 3, .paidChallengesPrice = 50, .paidChallengesUnit = 3,
                 .secondPerStamina = 300, .secondPerMoneyDeposit = 60, .playerLevelMax = HighestLevel(), .gachaTicket1 = 61, .gachaTicket10 = 62,
                 .pickupTicket = 63, .questAlmighty = 300, .recycleWeaponLimit = 100, .recyclePartsLimit = 100, .mailMax = 100,
                 .repeatMax = 10, .missionReceiveAllLimit = 50};
    ServerConstants::SetConstants(constants);  // for the rules that the game has too
}

}
