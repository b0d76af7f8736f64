#include "platform/Json.h"

#include <gtest/gtest.h>

using namespace platform;

namespace {

enum class Rank { None, High = 5 };

struct Part
{
    int id = 3;
    float rate = 0.5f;
    FIELDS(Part, id, rate)
};

struct Record
{
    std::string class_ = "none";
    int64_t amount = -1;
    bool isOpen = false;
    Rank rank{};
    DateTime made;
    glm::vec3 place{0};
    std::vector<Part> parts;
    std::map<int, std::string> names;
    std::optional<double> price;
    FIELDS(Record, class_, amount, isOpen, rank, made, place, parts, names, price)
};

}

TEST(Json, WritesMembersInOrderAndReadsThemBack)
{
    Record record{.class_ = "a\"\\\n\x01機", .amount = 1'234'567'890'123, .isOpen = true, .rank = Rank::High,
                  .made = DateTime::At(2024, 5, 1, 9), .place = {0.1f, -2, 3e20f}, .parts = {{1, 2.5f}}, .names = {{7, "seven"}}};
    auto text = ToJson(record);
    EXPECT_EQ(text, R"({"class":"a\"\\\n\u0001機","amount":1234567890123,"isOpen":true,"rank":5,)"
                    R"("made":"2024-05-01T09:00:00.0000000+09:00","place":[0.1,-2,3e+20],)"
                    R"("parts":[{"id":1,"rate":2.5}],"names":{"7":"seven"},"price":null})");
    auto copy = FromJson<Record>(text);
    EXPECT_EQ(copy.class_, record.class_);
    EXPECT_EQ(ToJson(copy), text);
    EXPECT_EQ(ToJson(record.parts, JsonStyle::Indented), "[\n  {\n    \"id\": 1,\n    \"rate\": 2.5\n  }\n]");
}

TEST(Json, ReadsWhatOthersWrite)
{
    auto record = FromJson<Record>("\xEF\xBB\xBF" R"( { "parts" : [ { "unknown": [1, {"a": "\"}"}, null], "id": 2.0 }, [] ],
        "amount": null, "class": "\u6a5f\ud83d\ude00\/", "price": 1e3, "place": [1, null, 2] } )");
    ASSERT_EQ(record.parts.size(), 2u);
    EXPECT_EQ(record.parts[0].id, 2);
    EXPECT_EQ(record.parts[0].rate, 0.5f) << "a missing key keeps what the constructor gave";
    EXPECT_EQ(record.amount, -1);
    EXPECT_EQ(record.class_, "機😀/");
    EXPECT_EQ(record.price, 1000);
    EXPECT_EQ(record.place, glm::vec3(1, 0, 2));
}

TEST(Json, SaysWhereAndWhatWasExpected)
{
    auto deep = std::string(100, '[');
    struct { std::string_view text, error; } const cases[] = {
        {"", "line 1, column 1: expected \"{\""},
        {"{\"class\": \"機\",\n \"amount\": x}", "line 2, column 12: expected a whole number from -9223372036854775808 to 9223372036854775807"},
        {"{\"class\": \"機\", \"isOpen\": 1}", "line 1, column 26: expected true or false"},
        {"{\"parts\": [{\"id\": 3000000000}]}", "line 1, column 19: expected a whole number from -2147483648 to 2147483647"},
        {"{\"class\": \"a", "line 1, column 13: expected the end of a text"},
        {"{\"amount\": 1 \"isOpen\"", "line 1, column 14: expected \",\" or \"}\""},
        {"{\"made\": \"soon\"}", "line 1, column 10: expected a date such as \"2024-05-01T09:00:00\""},
        {"{} {}", "line 1, column 4: expected the end"}};

    for (auto const& [text, error] : cases)
        try
        {
            FromJson<Record>(text);
            ADD_FAILURE() << text;
        }
        catch (JsonError const& caught)
        {
            EXPECT_EQ(caught.what(), error);
        }
    EXPECT_THROW(FromJson<Record>("{\"unknown\": " + deep), JsonError) << "deep nesting must not end the program";
}
