#include "server/Database.h"
#include "TestFolder.h"
#include "utility/File.h"

#include <gtest/gtest.h>

using namespace server;
using Extensions::ReadFile, Extensions::ReplaceFile;

namespace {

struct Row
{
    int64_t id = 0;
    FIELDS(Row, id)
};

}

TEST(Database, LosesOnlyWhatStoodOnADamagedPage)
{
    TestFolder const folder;
    auto const file = folder / "players.sqlite";
    constexpr size_t page = 4096;
    {
        Database database(file);
        database.Run("CREATE TABLE players (id INTEGER PRIMARY KEY, data TEXT)");
        for (int64_t id = 1; id <= 9; ++id)
            database.Run("INSERT INTO players VALUES (?, ?)", id, std::string(page * 3 / 4, 'a'));
    }
    auto pages = ReadFile(file);
    ASSERT_GT(pages.size(), 7 * page);
    std::fill_n(pages.begin() + 5 * page, page, 'x');
    ReplaceFile(file, pages);

    Database rescued(file);
    EXPECT_EQ(rescued.FindAll<Row>("SELECT id FROM players").size(), 8);
}
