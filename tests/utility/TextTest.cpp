#include "utility/Text.h"

#include <gtest/gtest.h>

#include <regex>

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

TEST(Text, IsCleanedOfLineEndsAndTags)
{
    EXPECT_EQ(FixLineEnd("a\r\nb\rc\nd", "|"), "a|b|c\nd");

    struct { std::string_view tagged, plain; } const cases[] = {
        {"<b>bold</b> text", "bold text"}, {"1 < 2 <\n> 3", "1 < 2 <\n> 3"}, {"<a <b>c>", "c>"}, {"x<", "x<"}, {"", ""}};
    for (auto const& [tagged, plain] : cases)
        EXPECT_EQ(RemoveTag(tagged), plain);
}

TEST(Text, IsFoundInAnyLetterCase)
{
    EXPECT_TRUE(IsMatch("Hello Ｗorld ÄΩ", {"ｗORLD", "hell", "äω"}));
    EXPECT_FALSE(IsMatch("Hello", {"hello", "world"}));
    EXPECT_TRUE(IsMatch("x", {}));
    EXPECT_FALSE(IsMatch("", {}));
}

TEST(Text, IsEscapedForRegularExpressions)
{
    std::string const text = "a.b*[c]\\n(1+1)$ ^{x|y}?\n";
    EXPECT_TRUE(std::regex_match(text, std::regex(Escape(text))));
    EXPECT_EQ(Unescape(Escape(text)), text);
    EXPECT_EQ(Unescape("\\t\\x\\"), "\tx\\");
}

TEST(Text, IsSortedNaturally)
{
    std::vector<std::string> const sorted{
        "5", "5b", "10 a", "", "A1", "a01x", "a2", "a10", "a10000000000", "a10000000000b2", "a", "ab", "b1"};
    auto texts = sorted;
    std::ranges::reverse(texts);
    std::ranges::stable_sort(texts, NaturalComparer());
    EXPECT_EQ(texts, sorted);
    EXPECT_FALSE(NaturalComparer()("a 01", "a1") || NaturalComparer()("a1", "a 01"));
}

TEST(Text, IsLoggedInBlocks)
{
    EXPECT_EQ(ChunkLog("a\r\nb\n\nc", "title", 3), (std::vector<std::string>{"title [1/2]\na\nb\n\n", " [2/2]\nc\n"}));
    EXPECT_EQ(ChunkLog("a\nb", "title"), std::vector<std::string>{"title\na\nb\n"});
}
