#include "master/text/Banner.h"
#include "master/text/KeyedText.h"
#include "master/text/LoginBonus.h"

#include <gtest/gtest.h>

using namespace ziz::Master;

TEST(TextMaster, FindsTextsByTheirKey)
{
    TextMaster table;
    table.SetRecords({{.id = 1, .text = "no key"}, {.id = 2, .key = "A", .text = "first"}, {.id = 3, .key = "A", .text = "second"}});
    table.OnSetup();

    struct { std::string_view key, text; } const cases[] = {{"A", "first"}, {"a", ""}, {"", ""}, {"B", ""}};
    for (auto const& [key, text] : cases)
        EXPECT_EQ(TextMaster::GetTextByKey(key), text) << key;

    table.SetRecords({{.id = 2, .key = "A", .text = "new"}});
    table.OnSetup();
    EXPECT_EQ(TextMaster::GetTextByKey("A"), "new");
}

TEST(LoginBonusReward, IsFoundByItsDay)
{
    LoginBonusRewardMaster rewards;
    rewards.SetRecords({{.id = 1, .loginBonusId = 4, .day = 3}, {.id = 2, .loginBonusId = 4, .day = 2},
                        {.id = 3, .loginBonusId = 4, .day = 2}, {.id = 4, .loginBonusId = 5, .day = 1}});

    EXPECT_EQ(LoginBonusRewardMaster::GetByLoginBonusId(4, 2)->id, 2);
    EXPECT_EQ(LoginBonusRewardMaster::GetByLoginBonusId(4, 1), nullptr);
    EXPECT_EQ(LoginBonusRewardMaster::GetMinDay(4), 2);
    EXPECT_EQ(LoginBonusRewardMaster::GetMinDay(6), 0);
}

TEST(HomeBanner, IsActiveUpToItsEnd)
{
    HomeBannerRecord banner{.resourcePath = "a", .startAt = {100}, .endAt = {200}};
    struct { int64_t now; bool active; } const cases[] = {{99, false}, {100, true}, {199, true}, {200, false}};
    for (auto const& [now, active] : cases)
        EXPECT_EQ(banner.IsActive({now}), active) << now;

    banner.resourcePath.clear();
    EXPECT_FALSE(banner.IsActive({150}));
}
