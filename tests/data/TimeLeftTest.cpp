#include "data/TimeLeft.h"

#include <gtest/gtest.h>

using namespace ziz;

TEST(TimeLeft, IsToldInTheLargestUnit)
{
    using namespace std::chrono;
    auto const now = DateTime::At(2026, 3, 1, 9);
    std::pair<TimeSpan, std::string_view> const cases[] = {
        {days(3) + hours(5), "あと3日"}, {hours(24), "あと1日"}, {hours(10), "あと10時間"}, {minutes(60), "あと1時間"}, {minutes(20), "あと20分"},
        {seconds(1), "あと1分"}, {seconds(0), "期限切れ"}, {days(4000), ""}};
    for (auto const& [left, text] : cases)
        EXPECT_EQ(TimeLeftText(now + left, now), text);
    EXPECT_EQ(TimeLeftText({}, now), "") << "no date";
}

TEST(ServerClock, StandsStillBetweenAnswersThatNameWholeSeconds)
{
    using namespace std::chrono;
    auto const hear = [](TimeSpan ahead) { ServerClock::Set(ServerClock::ToText(DateTime::Now() + ahead)); };
    ServerClock::SetAhead(seconds(60));
    hear(seconds(60) - milliseconds(300));
    EXPECT_EQ(ServerClock::Ahead(), TimeSpan(seconds(60)));
    for (int changed : {3600, 50, -50})
    {
        hear(seconds(changed));
        EXPECT_NEAR(duration<double>(ServerClock::Ahead()).count(), changed, 1.1);
    }
    ServerClock::SetAhead({});
}
