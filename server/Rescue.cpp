#include "server/Rescue.h"

#include "server/Database.h"

namespace server {

namespace {

struct Table
{
    std::string name, sql;
    FIELDS(Table, name, sql)
};

struct Row
{
    int64_t id = 0;
    FIELDS(Row, id)
};

bool Copy(Database& database, std::string_view table, int64_t id)
try
{
    database.Run(fmt::format("INSERT OR IGNORE INTO main.{0} SELECT * FROM damaged.{0} WHERE rowid = ?", table), id);
    return true;
}
catch (DamagedDatabase const&)
{
    return false;
}

/// From both ends up to the damage, if there is any. Gives how many rows were saved.
int CopyRows(Database& database, std::string_view table)
{
    int saved = 0;
    int64_t after = 0, before = std::numeric_limits<int64_t>::max();
    for (auto const& [order, reached] : {std::pair("ASC", &after), std::pair("DESC", &before)})
        try
        {
            auto const next = fmt::format("SELECT rowid AS id FROM damaged.{} NOT INDEXED WHERE rowid > ? AND rowid < ? ORDER BY rowid {} LIMIT 1", table, order);
            while (auto const row = database.Find<Row>(next, after, before))
                saved += Copy(database, table, *reached = row->id);
        }
        catch (DamagedDatabase const&)
        {
        }
    return saved;
}

}

void Rescue(std::filesystem::path const& file)
{
    auto const whole = file.string() + ".rescued", damaged = file.string() + ".damaged";
    std::filesystem::remove(whole);
    {
        Database database(whole);
        database.Run("ATTACH ? AS damaged", file.native());
        // Sessions have no row ids: everybody logs in again.
        for (auto const& table : database.FindAll<Table>(
                 "SELECT name, sql FROM damaged.sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite_%' AND sql NOT LIKE '%WITHOUT ROWID%'"))
        {
            database.Run(table.sql);
            if (int const saved = CopyRows(database, table.name); table.name == "players" && saved == 0)
                throw DamagedDatabase("the players' database: no player can be read");
        }
    }
    copy_file(file, damaged, std::filesystem::copy_options::overwrite_existing);
    std::filesystem::remove(file.string() + "-wal");  // would be taken for the new file's
    std::filesystem::rename(whole, file);
}

}
