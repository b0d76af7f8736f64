#include "utility/Numbers.h"

#include <gtest/gtest.h>

using namespace Extensions;

TEST(Numbers, AreCutAndRounded)
{
    float const infinity = std::numeric_limits<float>::infinity();
    struct { float value; int cut; float even, away; } const cases[] = {
        {2.5f, 2, 2, 3}, {-2.5f, -2, -2, -3}, {3.5f, 3, 4, 4}, {-0.4f, 0, 0, 0},
        {3e9f, INT_MAX, 3e9f, 3e9f}, {-infinity, INT_MIN, -infinity, -infinity}};

    for (auto const& [value, cut, even, away] : cases)
    {
        EXPECT_EQ(ToInt(value), cut) << value;
        EXPECT_EQ(RoundHalfEven(value), even) << value;
        EXPECT_EQ(RoundHalfAway(value), away) << value;
    }
    EXPECT_EQ(ToInt(std::nanf("")), 0);
    EXPECT_EQ(ToInt<int64_t>(1e300), INT64_MAX);
    EXPECT_EQ(ToInt(2147483646.9), 2147483646);
}

TEST(Numbers, AreReadFromWholeTextsOnly)
{
    EXPECT_EQ(ParseNumber<int>(" +42 "), 42);
    EXPECT_EQ(ParseNumber<float>("-1.5"), -1.5f);
    EXPECT_EQ(ParseNumber<int>("4 2"), std::nullopt);
    EXPECT_EQ(ParseNumber<int>("+-42"), std::nullopt);
    EXPECT_EQ(ParseNumber<int>(" "), std::nullopt);

    int8_t small = 0;
    EXPECT_EQ(ReadNumber("200", small), std::errc::result_out_of_range);
}

TEST(Numbers, AreWrittenForPeople)
{
    struct { int64_t value; std::string_view grouped, bytes; } const cases[] = {
        {0, "0", "0 B"}, {-512, "-512", "-512 B"}, {1023, "1,023", "1023 B"}, {1088, "1,088", "1.063 KB"}, {1500, "1,500", "1.465 KB"},
        {1'048'575, "1,048,575", "1023.999 KB"}, {1'048'576, "1,048,576", "1 MB"},
        {INT64_MIN, "-9,223,372,036,854,775,808", "-8 EB"}};

    for (auto const& [value, grouped, bytes] : cases)
    {
        EXPECT_EQ(GroupDigits(value), grouped);
        EXPECT_EQ(GetBytesReadable(value), bytes);
    }
}

TEST(Numbers, OfDamageAreShortenedByTheirUnit)
{
    struct { int64_t value; std::string_view text; } const cases[] = {
        {999, "999"}, {1'000, "1K"}, {1'050, "1.05K"}, {1'200, "1.2K"}, {1'234, "1.23K"}, {12'000, "12K"}, {12'045, "12K"}, {12'345, "12.3K"},
        {120'999, "120K"}, {1'234'567, "1.23M"}, {10'500'000'000, "10.5B"}, {1'230'000'000'000, "1230B"}};

    for (auto const& [value, text] : cases)
        EXPECT_EQ(Utility::GetDamageFormatText(value, true), text);

    EXPECT_EQ(Utility::GetDamageFormatText(1'234'567, false, true), "1234567");
    EXPECT_EQ(Utility::GetDamageFormatText(1'000'000, true, true, "#ffdd00"), "1<size=30><color=#ffdd00>M</color></size>");
    EXPECT_EQ(Utility::GetDamageFormatText(100, true, true), "100");
}
