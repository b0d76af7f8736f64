#include "master/MasterDefinition.h"
#include "master/battle/BattleStage.h"
#include "master/item/Ways.h"
#include "master/mecha/Weapon.h"
#include "master/quest/TicketQuest.h"
#include "master/shop/Gacha.h"

#include <gtest/gtest.h>

using namespace ziz;
using namespace ziz::Master;

TEST(Ways, LeadToTheStagesAndTheDrawsThatAreForEverybody)
{
    auto const tables = NewMasters();
    constexpr auto weapon = ItemContainerType::Weapon;
    WeaponMaster::Instance().SetRecords({{.id = 10, .dictionaryNumber = 3}, {.id = 11, .dictionaryNumber = 3}});
    TicketQuestStageMaster::Instance().SetRecords({{.id = 1, .battleStageId = 5}});
    BattleStageMaster::Instance().SetRecords({{.id = 5, .dropTableId = 7}});
    BattleDropMaster::Instance().SetRecords({{.id = 1, .dropTableId = 7, .itemType = weapon, .itemId = 10, .param1 = 3, .param2 = 10},
                                             {.id = 2, .dropTableId = 7, .itemType = weapon, .itemId = 11, .param1 = 1, .param2 = 5},
                                             {.id = 3, .dropTableId = 7, .itemType = ItemContainerType::Money, .itemId = 1}});
    GachaMaster::Instance().SetRecords({{.id = 1}, {.id = 2, .drawLimit = 1}});
    GachaLineupMaster::Instance().SetRecords({{.id = 1, .gachaId = 1, .weaponId = 10}, {.id = 2, .gachaId = 2, .weaponId = 10}});

    auto const ways = FindWays();
    ASSERT_EQ(ways.size(), 1u) << "money has no page that tells where it is to be had";
    EXPECT_EQ(ways[0].itemId, 3) << "the number that the encyclopedia knows";
    ASSERT_EQ(ways[0].data.size(), 2u);
    EXPECT_EQ(ways[0].data[0].data.size(), 1u) << "one draw";
    ASSERT_EQ(ways[0].data[1].data.size(), 1u) << "one stage";
    EXPECT_EQ(ways[0].data[1].data[0].param1, 1);
    EXPECT_EQ(ways[0].data[1].data[0].param2, 10);
}
