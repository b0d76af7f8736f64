#include "ui/report/DamageRows.h"

#include <gtest/gtest.h>

using namespace ziz;

TEST(DamageShares, AddUpToAHundred)
{
    struct { std::vector<int64_t> amounts; std::vector<int> shares; } const cases[] = {
        {{1, 1, 1}, {32, 34, 34}}, {{0, 7, 0}, {0, 100, 0}}, {{0, 0}, {0, 0}}, {{}, {}}};
    for (auto const& [amounts, shares] : cases)
        EXPECT_EQ(SharesOf(amounts), shares);
}
