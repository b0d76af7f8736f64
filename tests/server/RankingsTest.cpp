#include "server/Rankings.h"

#include "TestFolder.h"
#include "data/system/ServerClock.h"
#include "server/BossrushPeriods.h"

#include <gtest/gtest.h>

using namespace server;
using enum Rankings::Contest;

TEST(Rankings, KeepThePlayersBestAndLatestResults)
{
    constexpr int stage = 5, player = 1, other = 2;
    TestFolder const folder;
    Database database(folder / "players.sqlite");
    Rankings rankings(database);
    auto const enter = [&](auto contest, int64_t who, std::initializer_list<int> values) {
        for (int const value : values)
        {
            ServerClock::SetAhead(ServerClock::Ahead() + std::chrono::seconds(1));
            rankings.Enter(contest, stage, who, value, {});
        }
    };
    auto const told = [](std::vector<Rankings::Result> const& results) {
        std::string text;
        for (auto const& result : results)
            text += fmt::format("{}:{} ", result.player, result.value);
        return text;
    };
    enter(ClearTime, other, {35});
    enter(BossRush, player, {20, 40, 10, 30});
    enter(ClearTime, player, {50, 30, 60, 40});
    ServerClock::SetAhead({});

    EXPECT_EQ(told(rankings.Best(ClearTime, stage)), "1:30 2:35 ");
    EXPECT_EQ(told(rankings.LatestOf(ClearTime, stage, player)), "1:40 1:30 ");
    EXPECT_EQ(told(rankings.LatestOf(BossRush, stage, player)), "1:30 1:40 ");
    rankings.Forget(player);
    EXPECT_EQ(told(rankings.Latest(ClearTime, stage)), "2:35 ");
}

TEST(Rankings, ForgetABossRushsEarlierPeriodsOnly)
{
    constexpr int rush = 1, quest = 5, other = 6, old = 100, last = 107, player = 1;
    TestFolder const folder;
    Database database(folder / "players.sqlite");
    Rankings rankings(database);
    int64_t const ids[] = {RankedAs(rush, old, quest), RankedAs(rush, last, quest), RankedAs(rush, old, other), RankedAs(rush, old, 0)};
    for (auto const id : ids)
        rankings.Enter(BossRush, id, player, 10, {});

    rankings.ForgetBefore(BossRush, RankedAs(rush, last, quest));
    rankings.ForgetBefore(BossRush, RankedAs(rush, last, 0));
    std::vector<size_t> left;
    for (auto const id : ids)
        left.push_back(rankings.Latest(BossRush, id).size());
    EXPECT_EQ(left, (std::vector<size_t>{0, 1, 1, 0}));
}
