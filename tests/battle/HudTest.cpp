#include "battle/hud/Counters.h"
#include "battle/hud/DamageNumbers.h"

#include <gtest/gtest.h>

using namespace ziz::Battle;

TEST(Hud, CutsTimeAndShortensDamage)
{
    EXPECT_EQ(SplitNumber::OfTime(0.5f), (SplitNumber{"0", ".50"}));
    EXPECT_EQ(SplitNumber::OfTime(75.258f), (SplitNumber{"75", ".25"}));
    EXPECT_EQ(SplitNumber::OfTime(1204.5f), (SplitNumber{"1204", ".50"}));
    EXPECT_EQ(SplitNumber::OfDamage(0), (SplitNumber{"0", ".0"}));
    EXPECT_EQ(SplitNumber::OfDamage(12345.6f), (SplitNumber{"12", ".3<color=#ffdd00>K</color>"}));

    EXPECT_EQ(Counters::ProgressText(3, 8), "37.5");
    EXPECT_EQ(Counters::ProgressText(8, 8), "100");
    EXPECT_EQ(Counters::ProgressText(0, 0), "0.0");
}

TEST(Hud, ShowsALongQueueOfNumbersFaster)
{
    struct { size_t waiting, before, shown; } const cases[] = {
        {0, 10, 0}, {7, 0, 7}, {150, 10, 10}, {201, 10, 10}, {1000, 10, 50}, {950, 50, 50}, {200, 50, 10}, {220, 300, 220}};
    for (auto const& [waiting, before, shown] : cases)
        EXPECT_EQ(DamageNumbers::CountForFrame(waiting, before), shown) << waiting << " after " << before;
}

TEST(Hud, LeavesOutNumbersWhereTooManyAre)
{
    struct { size_t there, apart; bool isCrowded; } const cases[] = {{0, 0, false}, {15, 0, false}, {16, 0, true}, {16, 200, true}, {16, 201, false}};
    for (auto const& [there, apart, isCrowded] : cases)
        EXPECT_EQ(DamageNumbers::IsCrowded(std::vector(there, glm::vec2(apart, 0)), {0, 0}), isCrowded) << there << " at " << apart;
}
