#include "server/Rewards.h"

#include "master/MasterDefinition.h"
#include "master/character/Character.h"
#include "master/shop/Billing.h"
#include "master/text/Mission.h"
#include "server/GameDays.h"
#include "server/Missions.h"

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

TEST(Rewards, TheDeviceIsBelievedOnlyWhatTheServerCannotCount)
{
    constexpr int winQuests = 2, heardOnlyThere = 99;
    Master::Tables const tables = Master::NewMasters();
    Master::MissionMaster::Instance().SetRecords({{.id = 1, .missionKind = winQuests, .targetValue = 5}, {.id = 2, .missionKind = heardOnlyThere, .targetValue = 5}});
    data::user::UserMission won{.missionId = 1}, heard{.missionId = 2};
    for (auto const& [told, known] : {std::pair(3, 3), {1, 3}, {1000, 5}})
    {
        server::Believe(won, told);
        server::Believe(heard, told);
        EXPECT_EQ(won.achievementValue, 0);
        EXPECT_EQ(heard.achievementValue, known);
    }
}

TEST(Rewards, ASubscriptionBringsItsGoodsForEachOf30DaysAlsoToWhoIsAway)
{
    Master::Tables const tables = Master::NewMasters();
    Master::ShopSubscriptionProductMaster::Instance().SetRecords({{.id = 1, .productId = "pass", .rewardId = 1}});
    Master::ShopSubscriptionRewardMaster::Instance().SetRecords({{.id = 1, .rewardId = 1, .itemType = ItemContainerType::Money, .amount = 100}});
    server::PlayerData player;
    server::BeginDays(player);
    UserShopSubscription const contract{.productId = "pass", .isContract = true, .lastPurchasedDate = ServerDate(ServerClock::NetworkDate())};
    player.userShopSubscription.apend(std::make_shared<UserShopSubscription>(contract));

    for (auto const& [day, presents] : {std::pair(1, 1u), {9, 8u}, {40, 20u}, {41, 0u}})
    {
        ServerClock::SetAhead(std::chrono::days(day));
        player.userMailData.data.clear();
        server::BeginDays(player);
        EXPECT_EQ(player.userMailData.data.size(), presents) << "on day " << day;
    }
    ServerClock::SetAhead({});
}
