#include "master/text/KeyedText.h"

#include <gtest/gtest.h>

using namespace ziz::Master;

TEST(TextMaster, FindsTextsByTheirKey)
{
    TextMaster table;
    table.SetRecords({{.id = 1, .text = "no key"}, {.id = 2, .key = "A", .text = "first"}, {.id = 3, .key = "A", .text = "second"}});
    table.OnSetup();

    struct { std::string_view key, text; } const cases[] = {{"A", "first"}, {"a", ""}, {"", ""}, {"B", ""}};
    for (auto const& [key, text] : cases)
        EXPECT_EQ(TextMaster::GetTextByKey(key), text) << key;

    table.SetRecords({{.id = 2, .key = "A", .text = "new"}});
    table.OnSetup();
    EXPECT_EQ(TextMaster::GetTextByKey("A"), "new");
}
