#include "utility/TextEncoding.h"

#include <gtest/gtest.h>

using namespace Extensions;
using Encode::Encoding;

TEST(TextEncoding, IsGuessedAndRead)
{
    using namespace std::string_view_literals;
    struct { std::string_view bytes; Encoding encoding; std::string_view text; } const cases[] = {
        {"", Encoding::Ascii, ""},
        {"plain", Encoding::Ascii, "plain"},
        {"A\0B\0"sv, Encoding::Utf16, "AB"},
        {"\x1B$B=P7b\x1B(B!", Encoding::Iso2022Jp, "出撃!"},
        {"\xBD\xD0\xB7\xE2\xA4\xB9\xA4\xEB", Encoding::EucJp, "出撃する"},
        {"\x8Fo\x8C\x82\x82\xB7\x82\xE9", Encoding::ShiftJis, "出撃する"},
        {"出撃する", Encoding::Utf8, "出撃する"},
        {"OK \U0001F44D", Encoding::Utf8, "OK \U0001F44D"},
        {"出撃\xFEする", Encoding::Utf8, "出撃\uFFFDする"}};

    for (auto const& [bytes, encoding, text] : cases)
    {
        EXPECT_EQ(Encode::GetEncode(bytes), encoding) << text;
        EXPECT_EQ(Encode::Decode(bytes, encoding), text);
        EXPECT_EQ(Encode::ToUtf8(bytes), text);
        if (text.find("\uFFFD") == text.npos)
        {
            EXPECT_EQ(Encode::FromUtf8(text, encoding), bytes);
        }
    }
}

TEST(TextEncoding, StaysUnknownForWhatIsNoText)
{
    for (std::string_view bytes : {"\x82", "\x1B", "a\x01", "a\xFF"})
        EXPECT_EQ(Encode::GetEncode(bytes), Encoding::Unknown);
    EXPECT_EQ(Encode::Decode("a", Encoding::Unknown), std::nullopt);
    EXPECT_EQ(Encode::ToUtf8("a\x01"), "");
}

TEST(TextEncoding, DropsTheMarkThatEditorsPutBeforeATextFile)
{
    using namespace std::string_view_literals;
    EXPECT_EQ(Encode::ToUtf8("\uFEFF出撃"), "出撃");
    EXPECT_EQ(Encode::ToUtf8("\xFF\xFE<\0p\0>\0"sv), "<p>");
}
