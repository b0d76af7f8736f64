/*
 * Prints tables as they are stored, without knowing their record types: names and offsets of the
 * members come from each table's type description. One function lists the tables with their row
 * counts, one prints a table line by line, and one prints a single row member by member.
 */
#include "Rows.h"

#include "master/TextRows.h"

namespace ziz::Master {

namespace {

// The member is read at its byte offset from the start of the row, so the field must belong to the
// record type of that row.
std::string Cell(Field const& field, void const* row)
{
    return CellText(*field.type, static_cast<char const*>(row) + field.offset);
}

}

void PrintNames(Tables const& tables)
{
    for (auto const& table : tables)
        fmt::print("{:>6} {}\n", table->GetCount(), table->GetFileName());
}

void PrintTable(TableBase const& table)
{
    auto fields = table.GetRecordType().fields();
    std::vector<std::string> cells;
    std::ranges::transform(fields, std::back_inserter(cells), [](auto const& field) { return std::string(field.name); });
    fmt::print("{}\n", fmt::join(cells, " | "));

    // The heading left one text for each field in cells, and each row overwrites them in place;
    // the fields must keep their number and order.
    for (size_t row = 0; row < table.GetCount(); ++row)
    {
        std::ranges::transform(fields, cells.begin(), [&](auto const& field) { return Cell(field, table.GetRow(row)); });
        fmt::print("{}\n", fmt::join(cells, " | "));
    }
}

void PrintRow(TableBase const& table, std::string_view key)
{
    // Keys are compared as text, and the first row that matches is taken.
    size_t row = 0;
    while (row < table.GetCount() && table.GetKeyText(row) != key)
        ++row;
    if (row == table.GetCount())
        throw std::runtime_error(fmt::format("{} has no row {}.", table.GetFileName(), key));

    // The longest name sets the width: with "id" and "characterId" it is 11, and the values line
    // up two spaces behind it.
    size_t width = 0;
    for (auto const& field : table.GetRecordType().fields())
        width = std::max(width, field.name.size());
    for (auto const& field : table.GetRecordType().fields())
        fmt::print("{:<{}}  {}\n", field.name, width, Cell(field, table.GetRow(row)));
}

}
