#include "data/guide/Fuel.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/ServerClock.h"
#include "data/user/UserData.h"
#include "master/character/Stamina.h"

#include <gtest/gtest.h>

using namespace ziz;
using data::rt::FuelChoice;

struct Fuel : testing::Test
{
    Fuel()
    {
        items.SetRecords({{.id = 1, .itemKind = ItemKind::Stamina, .param_1 = 50},
                          {.id = 2, .itemKind = ItemKind::Stamina, .param_1 = 10, .expireType = ItemExpireType::Span}});
        charges.SetRecords({{1, 100}, {2, 50}, {3, 20}});
        user = &UserData::CreateInstance();
        runtime = &RuntimeData::CreateInstance();
        user->userItemData.data.push_back(std::make_shared<data::user::UserItem>(data::user::UserItem{.id = 1, .itemId = 1, .amount = 3}));
        Expire(2, std::chrono::hours(5));
        Expire(9, -std::chrono::hours(5));
        runtime->itemData.Init();
        runtime->userStatus->diaFree = 3;
        runtime->userStatus->staminaMax = 60;
    }
    ~Fuel() override
    {
        RuntimeData::DeleteInstance();
        UserData::DeleteInstance();
    }

    void Expire(int amount, TimeSpan in)
    {
        data::user::UserItemExpire const stack{.id = amount, .itemId = 2, .amount = amount, .expireDate = ServerDate(ServerClock::NetworkDate() + in)};
        user->userItemExpireData.data.push_back(std::make_shared<data::user::UserItemExpire>(stack));
    }

    Master::ItemMaster items;
    Master::StaminaChargeRateMaster charges;
    UserData* user;
    RuntimeData* runtime;
};

TEST_F(Fuel, IsChosenInTheOrderInWhichItIsListed)
{
    struct { int missing; std::vector<int> counts; int ingots, total; } const cases[] = {
        {0, {1, 0}, 0, 50}, {51, {2, 0}, 0, 100}, {151, {3, 1}, 0, 160}, {200, {3, 2}, 1, 270}, {5000, {3, 2}, 3, 340}};
    for (auto const& [missing, counts, ingots, total] : cases)
    {
        FuelChoice const choice(missing);
        ASSERT_EQ(choice.rows.size(), 2u) << "what has expired is no choice";
        EXPECT_EQ(std::vector({choice.rows[0].count, choice.rows[1].count}), counts) << "what never expires goes first, for " << missing;
        EXPECT_EQ(choice.ingots, ingots);
        EXPECT_EQ(choice.Total(), total);
    }
    runtime->userStatus->stamina = 60;
    EXPECT_EQ(FuelChoice(0).Total(), 50) << "one lies ready for a full tank, too";
}

TEST_F(Fuel, StopsAtWhatThePlayerCanHold)
{
    runtime->userStatus->stamina = data::rt::UserStatus::StaminaLimit - 160;
    EXPECT_EQ(data::rt::MostIngotsForFuel(), 2) << "100 and 50";
    EXPECT_EQ(data::rt::MostIngotsForFuel(60), 1);
    EXPECT_FALSE(data::rt::IsTooMuchFuel(160));
    EXPECT_TRUE(data::rt::IsTooMuchFuel(161));
}
