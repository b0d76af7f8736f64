#include "server/GachaOdds.h"

#include "master/MasterDefinition.h"
#include "master/character/Character.h"

#include <gtest/gtest.h>

using namespace ziz;

namespace {

Master::CharacterRecord Pilot(int id, Rarity rarity)
{
    Master::CharacterRecord pilot;
    pilot.id = pilot.characterId = id;
    pilot.exceedLimitStage = 1;
    pilot.rarity = rarity;
    return pilot;
}

}

TEST(GachaOdds, AHundredThousandDrawsAgreeWithWhatPlayersAreTold)
{
    constexpr int draws = 100'000;
    Master::Tables const tables = Master::NewMasters();
    Master::CharacterMaster::Instance().SetRecords({Pilot(1, Rarity::SSR), Pilot(2, Rarity::SSR), Pilot(3, Rarity::SR), Pilot(4, Rarity::R), Pilot(5, Rarity::N)});
    Master::GachaLineupMaster::Instance().SetRecords({{1, 7, 1}, {2, 7, 2}, {3, 7, 3}, {4, 7, 4}, {5, 7, 5}});
    Master::GachaProbabilityMaster::Instance().SetRecords({{.id = 1, .sSRPickupRarity = 2, .sSRRarity = 1, .sRRarity = 17, .rRarity = 60, .nRarity = 20}});
    Master::GachaRecord gacha;
    gacha.id = 7;
    gacha.gachaType = GachaType::SR;
    gacha.rarityTableId = 1;
    gacha.pickupCharacter_0 = 1;
    server::GachaOdds const odds(gacha);

    std::map<int, int> usual, sure;
    for (int i = 0; i < draws; ++i)
    {
        ++usual[odds.Draw(false).characterId];
        ++sure[odds.Draw(true).characterId];
    }

    auto const told = odds.Tell();
    float total = 0;
    for (auto const* group : {&told.ssrPickups, &told.ssr, &told.sr, &told.r, &told.n})
        for (auto const& chance : *group)
        {
            total += chance.probability;
            EXPECT_NEAR(100.0 * usual[chance.characterId] / draws, chance.probability, 0.9) << chance.characterId;
            EXPECT_NEAR(100.0 * sure[chance.characterId] / draws, chance.probabilitySRAbove, 0.9) << chance.characterId;
        }
    EXPECT_NEAR(total, 100, 0.001);
}
