#include "master/TextRows.h"

#include "platform/Enum.h"
#include "platform/Json.h"

#include <gtest/gtest.h>

using namespace ziz;
using namespace ziz::Master;

namespace {

ENUM(Size, Small, Medium = 5, Large)

struct Prize
{
    int id = 0;
    int amount = 0;
    FIELDS(Prize, id, amount)
};

struct Row
{
    int id = 0;
    std::string name;
    Size size{};
    bool isOpen = false;
    float rate = 0;
    std::vector<int> costs;
    std::vector<std::string> words;
    std::vector<Prize> prizes;
    glm::vec3 place{};
    DateTime from;
    std::optional<int> limit;
    FIELDS(Row, id, name, size, isOpen, rate, costs, words, prizes, place, from, limit)
};

}

TEST(TextRows, ReadEveryKindOfMember)
{
    auto rows = ReadTextRows<Row>(
        "\uFEFF# A comment\r\n"
        "name | id | size | isOpen | rate | costs | words | prizes | place | from | limit\r\n"
        "\n"
        " 白の剣 \\| a\\nb\\\\n | 1 | Medium | true | 0.5 | 10, 20 | \"a\", \"b\\|c\" | {\"id\": 1}, {\"id\": 2, \"amount\": 3} | 0, 1.5, -2 | 2024-05-01 09:00 | 7\n"
        "|-2|6||||||||");

    ASSERT_EQ(rows.size(), 2u);
    auto const& full = rows[0];
    EXPECT_EQ(full.name, "白の剣 | a\nb\\n");
    EXPECT_EQ(full.id, 1);
    EXPECT_EQ(full.size, Size::Medium);
    EXPECT_TRUE(full.isOpen);
    EXPECT_EQ(full.rate, 0.5f);
    EXPECT_EQ(full.costs, (std::vector{10, 20}));
    EXPECT_EQ(full.words, (std::vector<std::string>{"a", "b|c"}));
    EXPECT_EQ(full.prizes[1].amount, 3);
    EXPECT_EQ(full.place, glm::vec3(0, 1.5f, -2));
    EXPECT_EQ(full.from, DateTime::At(2024, 5, 1, 9));
    EXPECT_EQ(full.limit, 7);

    std::string names, cells;
    for (auto const& field : Row::Fields())
    {
        names += fmt::format("{}|", field.name);
        cells += CellText(*field.type, reinterpret_cast<char const*>(&full) + field.offset) + "|";
    }
    names.pop_back(), cells.pop_back();
    EXPECT_EQ(ToJson(ReadTextRows<Row>(names + "\n" + cells)[0]), ToJson(full)) << cells;

    EXPECT_EQ(rows[1].id, -2);
    EXPECT_EQ(rows[1].size, Size::Large);
    EXPECT_FALSE(rows[1].limit);
}

TEST(TextRows, NameEveryFault)
{
    try
    {
        ReadTextRows<Row>("id | nam | size | from\n"
                          "1 | a | Huge | yesterday\n"
                          "1.5 | a | Small |\n"
                          "1 | a\n", "ItemData.txt");
        FAIL();
    }
    catch (TextRowsError const& error)
    {
        EXPECT_STREQ(error.what(),
                     "ItemData.txt:1: there is no member \"nam\"\n"
                     "ItemData.txt:2: size: expected one of Small, Medium, Large, not \"Huge\"\n"
                     "ItemData.txt:2: from: expected a date such as 2024-05-01 09:00, not \"yesterday\"\n"
                     "ItemData.txt:3: id: expected a whole number from -2147483648 to 2147483647, not \"1.5\"\n"
                     "ItemData.txt:4: 2 cells for 4 members");
    }
}
