#include "utility/Time.h"

#include <gtest/gtest.h>

using namespace Extensions;
using namespace std::chrono_literals;

TEST(Time, CountsSecondsAndMilliseconds)
{
    for (int64_t seconds : {0ll, -1ll, 1'714'521'600ll, 253'402'268'399ll})
        EXPECT_EQ(Utility::toUnixTime(Utility::fromUnixTime(seconds)), seconds);

    EXPECT_EQ(Utility::toUnixTime(Utility::fromUnixTime(7) + 900ms), 7);
    EXPECT_EQ(TimeExtensions::ToUnixTime(Utility::fromUnixTime(7) + 900ms), 7900);
    EXPECT_EQ(TimeExtensions::UnixTimeToDateTime(7900), Utility::fromUnixTime(7) + 900ms);
    EXPECT_THROW(Utility::fromUnixTime(INT64_MAX), std::out_of_range);
    EXPECT_THROW(TimeExtensions::UnixTimeToDateTime(INT64_MIN), std::out_of_range);
}

TEST(Time, IsReadAndWritten)
{
    EXPECT_EQ(Utility::DateTimeParse("2024-05-01T00:00:00Z"), DateTime::At(2024, 5, 1, 9));
    EXPECT_EQ(Utility::DateTimeParse("soon"), Utility::fromUnixTime(0));
    EXPECT_EQ(Utility::unixtimeToString(0), "1970-01-01T09:00:00.0000000+09:00");

    EXPECT_EQ(CountdownText(25h + 3min + 1900ms), "25:03:01");
    EXPECT_EQ(CountdownText(-1s), "00:00:00");
}
