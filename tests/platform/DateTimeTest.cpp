#include "platform/DateTime.h"

#include <gtest/gtest.h>

using namespace platform;
using namespace std::chrono_literals;

TEST(DateTime, IsReadFromItsTextForms)
{
    auto const morning = DateTime::At(2024, 5, 1, 9);
    struct { std::string_view text; std::optional<DateTime> date; } const cases[] = {
        {"2024-05-01T09:00:00.0000000", morning},
        {"2024-05-01T00:00:00Z", morning},
        {"2024-04-30T19:30:00-04:30", morning},
        {"2024-05-01T09:00:00+9:00", morning},
        {" 2024/5/1 9:00 ", morning},
        {"2024-05-01 09:00:00.25", morning + 250ms},
        {"2024-05-01", morning - 9h},
        {"2024-02-29", DateTime::At(2024, 2, 29)},
        {"0001-01-01T00:00:00", DateTime()},
        {"0001-01-01T00:00:00+14:00", {}},
        {"2023-02-29", {}},
        {"2024-05-01T24:00:00", {}},
        {"2024-05-01T09:00:00 tomorrow", {}},
        {"2024-05", {}},
        {"99999999999999999999-1-1", {}},
        {"", {}}};

    for (auto const& [text, date] : cases)
        EXPECT_EQ(ParseDate(text), date) << text;
}

TEST(DateTime, KeepsTheWrittenClockAndOffsetApart)
{
    auto written = ReadDate("2024-05-01T10:00:00+02:00");
    ASSERT_TRUE(written);
    EXPECT_EQ(written->clock, DateTime::At(2024, 5, 1, 10));
    EXPECT_EQ(written->offset, 2h);
    EXPECT_FALSE(ReadDate("2024-05-01T10:00:00")->offset);
}

TEST(DateTime, IsWrittenAsTextAndInParts)
{
    auto const date = DateTime::At(2024, 2, 29, 23, 5, 9) + 1us;
    EXPECT_EQ(fmt::format("{}", date), "2024-02-29T23:05:09.0000010+09:00");
    EXPECT_EQ(fmt::format("{:%Y年%-m月%-d日 %H:%M:%S}まで", date), "2024年2月29日 23:05:09まで");
    EXPECT_EQ(ParseDate(ToStoredText(date)), date);
    EXPECT_EQ(date.Parts().weekday, 4);
    EXPECT_EQ(date.Midnight(), DateTime::At(2024, 2, 29));
}

TEST(DateTime, CountsFromTheStartOfUnixTimeInTheZoneOfTheProgram)
{
    EXPECT_EQ(DateTime::FromUnix(0s), DateTime::At(1970, 1, 1, 9));
    EXPECT_EQ(DateTime::At(2001, 9, 9, 10, 46, 40).ToUnix(), 1'000'000'000s);
    EXPECT_THROW(DateTime::FromUnix(std::chrono::years(8100)), std::out_of_range);
}
