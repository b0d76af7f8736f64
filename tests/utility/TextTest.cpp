#include "utility/Text.h"

#include <gtest/gtest.h>

using namespace Extensions;

TEST(Text, IsCountedInUtf16Units)
{
    EXPECT_EQ(Utf16Length("aあ😀"), 4u);

    struct { std::string_view text; int start, length; std::string_view part; } const cases[] = {
        {"abcdef", 2, 3, "cde"}, {"abc", 5, 1, ""}, {"abc", -1, 2, "ab"}, {"abc", 1, 0, ""}, {"abc", 1, INT_MAX, "bc"},
        {"出撃😀する", 1, 3, "撃😀"}, {"出撃😀する", 1, 2, "撃"}};

    for (auto const& [text, start, length, part] : cases)
        EXPECT_EQ(SafeSubstring(text, start, length), part);
}

TEST(Text, IsSplitTrimmedAndReplaced)
{
    EXPECT_EQ(Split("a,,b,", ","), (std::vector<std::string>{"a", "", "b", ""}));
    EXPECT_EQ(Split("ab", ""), std::vector<std::string>{"ab"});
    EXPECT_EQ(Trim(" a b\r\n"), "a b");
    EXPECT_EQ(Trim("  "), "");
    EXPECT_EQ(Replace("aXXbX", "X", "--"), "a----b--");
}
