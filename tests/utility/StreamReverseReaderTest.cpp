#include "utility/StreamReverseReader.h"

#include <gtest/gtest.h>

using namespace Extensions;

namespace {

std::vector<std::string> LinesFromTheEnd(std::string const& text, std::string const& lineEnd)
{
    auto const path = testing::TempDir() + "lines.txt";
    std::ofstream(path, std::ios::binary) << text;

    StreamReverseReader reader(path, lineEnd);
    std::vector<std::string> lines;
    while (auto line = reader.ReadLine())
        lines.push_back(*line);
    return lines;
}

}

TEST(StreamReverseReader, GivesEveryLineFromTheLastToTheFirst)
{
    using Lines = std::vector<std::string>;
    EXPECT_EQ(LinesFromTheEnd("a\r\nb\nc\r\n", "\r\n"), (Lines{"", "b\nc", "a"}));
    EXPECT_EQ(LinesFromTheEnd("\na\n\nbc", "\n"), (Lines{"bc", "", "a", ""}));
    EXPECT_EQ(LinesFromTheEnd("", "\n"), Lines());

    std::string const longLine = fmt::format("{0:x<65535}出撃{0:y<65530}", "");
    EXPECT_EQ(LinesFromTheEnd("first\r\n" + longLine + "\r\nlast", "\r\n"), (Lines{"last", longLine, "first"}));
    EXPECT_THROW(StreamReverseReader("no/such/file"), std::runtime_error);
}
