#include "scenes/home/HomeMenu.h"

#include <gtest/gtest.h>

using namespace ziz;

TEST(HomeMenu, TellsHowLongSomethingWaits)
{
    using namespace std::chrono;
    auto const now = DateTime::At(2026, 3, 1, 9);
    std::pair<TimeSpan, std::string_view> const cases[] = {
        {days(3) + hours(5), "あと3日"}, {days(4), ""}, {hours(10), "あと10時間"}, {minutes(20), "あと00時間"}, {-minutes(1), ""}};
    for (auto const& [left, text] : cases)
        EXPECT_EQ(HomeMenuEntry::TimeLeft(now + left, now), text);
    EXPECT_EQ(HomeMenuEntry::TimeLeft({}, now), "") << "no date";
}
