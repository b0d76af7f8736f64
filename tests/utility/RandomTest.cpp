#include "utility/Random.h"

#include <gtest/gtest.h>

#include <set>

using namespace Extensions;

namespace {

/// How often each result came in ten thousand draws.
template <class Draw>
auto Count(Draw draw)
{
    std::map<decltype(draw()), int> counts;
    for (int i = 0; i < 10'000; ++i)
        ++counts[draw()];
    return counts;
}

struct RandomNumbers : testing::Test
{
    RandomNumbers() { RandomUtility::SetRandomSeed(1); }
};

}

TEST_F(RandomNumbers, ReachBothEndsAndNothingBeyond)
{
    auto dice = Count([] { return RandomUtility::RandomInRange(1, 6); });
    EXPECT_EQ(dice.size(), 6u);
    EXPECT_EQ(dice.begin()->first, 1);
    for (auto [number, count] : dice)
        EXPECT_NEAR(count, 10'000 / 6, 200) << number;

    EXPECT_EQ(RandomUtility::RandomInRange(3, 3), 3);
    EXPECT_EQ(RandomUtility::RandomInRange(INT_MAX, INT_MAX), INT_MAX);
    EXPECT_THROW(RandomUtility::RandomInRange(3, 1), std::out_of_range);
    EXPECT_TRUE(std::isfinite(RandomUtility::RandomDouble()) && std::isfinite(RandomUtility::RandomFloat()));
}

TEST_F(RandomNumbers, RepeatWithTheirSeed)
{
    auto text = RandomUtility::RandomString(20);
    EXPECT_EQ(text.size(), 20u);
    EXPECT_NE(RandomUtility::RandomString(20), text);
    RandomUtility::SetRandomSeed(1);
    EXPECT_EQ(RandomUtility::RandomString(20), text);
}

TEST_F(RandomNumbers, HitAsOftenAsTheirChance)
{
    EXPECT_NEAR(Count([] { return RandomUtility::IsPercentageHit(30); })[true], 3000, 200);
    EXPECT_NEAR(Count([] { return RandomUtility::IsPercentageHit(0.5f, 1.0f); })[true], 5000, 200);
    EXPECT_EQ(Count([] { return RandomUtility::IsPercentageHit(0); })[true], 0);
    EXPECT_EQ(Count([] { return RandomUtility::IsPercentageHit(100); })[false], 0);
}

TEST_F(RandomNumbers, PickElementsByWeight)
{
    struct Tip { std::string text; int weight; };
    std::vector<Tip> const tips{{"never", 0}, {"seldom", 1}, {"often", 3}, {"never either", 0}};
    auto texts = Count([&] { return WeightSample(tips, &Tip::weight).text; });
    EXPECT_EQ(texts.size(), 2u);
    EXPECT_NEAR(texts["seldom"], 2500, 200);

    std::vector<Tip> const weightless{{"never", 0}};
    EXPECT_EQ(WeightSample(weightless, &Tip::weight, {"default", 0}).text, "default");
    EXPECT_EQ(WeightSample(std::vector<int>{INT_MAX, INT_MAX}, std::identity()), INT_MAX);

    EXPECT_EQ(Sample(std::vector<int>{7}, 3), (std::vector<int>{7, 7, 7}));
    EXPECT_TRUE(Sample(std::vector<int>(), 3).empty());
    EXPECT_EQ(SampleOne(std::vector<int>(), 5), 5);
}
