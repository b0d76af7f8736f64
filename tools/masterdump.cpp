// Prints what is in the files that masterbuild made.
// Use: masterdump FOLDER              lists the tables
//      masterdump FOLDER TABLE        prints the rows of one, as content/ has them
//      masterdump FOLDER TABLE KEY    prints one row, member by member
#include "framework/KeyFileManager.h"
#include "master/MasterDefinition.h"
#include "master/TextRows.h"
#include "utility/File.h"

using namespace ziz;
using namespace ziz::Master;

namespace {

std::string Cell(Field const& field, void const* row)
{
    return CellText(*field.type, static_cast<char const*>(row) + field.offset);
}

void PrintTable(TableBase const& table)
{
    auto fields = table.GetRecordType().fields();
    std::vector<std::string> cells;
    std::ranges::transform(fields, std::back_inserter(cells), [](auto const& field) { return std::string(field.name); });
    fmt::print("{}\n", fmt::join(cells, " | "));

    for (size_t row = 0; row < table.GetCount(); ++row)
    {
        std::ranges::transform(fields, cells.begin(), [&](auto const& field) { return Cell(field, table.GetRow(row)); });
        fmt::print("{}\n", fmt::join(cells, " | "));
    }
}

void PrintRow(TableBase const& table, std::string_view key)
{
    size_t row = 0;
    while (row < table.GetCount() && table.GetKeyText(row) != key)
        ++row;
    if (row == table.GetCount())
        throw std::runtime_error(fmt::format("{} has no row {}.", table.GetFileName(), key));

    size_t width = 0;
    for (auto const& field : table.GetRecordType().fields())
        width = std::max(width, field.name.size());
    for (auto const& field : table.GetRecordType().fields())
        fmt::print("{:<{}}  {}\n", field.name, width, Cell(field, table.GetRow(row)));
}

TableBase& Find(Tables const& tables, std::string_view name)
{
    for (auto const& table : tables)
        if (table->GetFileName() == name)
            return *table;
    throw std::runtime_error(fmt::format("There is no table {}.", name));
}

}

int main(int count, char** arguments)
try
{
    if (count < 2 || count > 4)
        throw std::runtime_error("Use: masterdump FOLDER [TABLE [KEY]]");

    auto tables = NewMasters();
    auto key = KeyFileManager::Get(KeyType::MasterData);
    for (auto const& table : tables)
        table->Install(table->GetFileReader()(ReadFile(Path(arguments[1]) / GetMasterFileName(*table, key)), key));

    if (count == 2)
        for (auto const& table : tables)
            fmt::print("{:>6} {}\n", table->GetCount(), table->GetFileName());
    else if (count == 3)
        PrintTable(Find(tables, arguments[2]));
    else
        PrintRow(Find(tables, arguments[2]), arguments[3]);
}
catch (std::exception const& error)
{
    fmt::print(stderr, "{}\n", error.what());
    return 1;
}
