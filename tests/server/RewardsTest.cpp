#include "server/Rewards.h"

#include "master/MasterDefinition.h"
#include "master/character/Character.h"

#include <gtest/gtest.h>

using namespace ziz;

TEST(Rewards, APilotComesOnceAndThenAsTheItemThatStandsForHim)
{
    constexpr int fragment = 13001;
    Master::Tables const tables = Master::NewMasters();
    Master::CharacterRecord pilot;
    pilot.id = pilot.characterId = pilot.exceedLimitStage = 1;
    pilot.gachaItemId = fragment;
    pilot.gachaItemAmount = 10;
    Master::CharacterMaster::Instance().SetRecords({pilot});
    server::PlayerData player;

    auto const three = server::GiveOrSend(player, {ItemContainerType::Character, 1, 3});
    EXPECT_EQ(three.goods.itemType, ItemContainerType::Character);
    EXPECT_EQ(player.userCharacterData.data.size(), 1);
    EXPECT_EQ(player.userItemData.Get(fragment)->amount, 20);

    auto const again = server::GiveOrSend(player, {ItemContainerType::Character, 1, 1});
    EXPECT_EQ(again.goods.itemType, ItemContainerType::Item);
    EXPECT_EQ(again.goods.itemId, fragment);
    EXPECT_EQ(player.userItemData.Get(fragment)->amount, 30);
}
