#include "master/RowRules.h"

#include "master/TextRows.h"
#include "utility/Text.h"

namespace ziz::Master {

namespace {

bool Matches(std::string_view name, std::string_view pattern)
{
    return std::ranges::equal(name, pattern, [](char letter, char wanted) {
        return wanted == '#' ? letter >= '0' && letter <= '9' : letter == wanted;
    });
}

}

std::string Column::TextAt(size_t row) const { return CellText(*field->type, At(row)); }

std::vector<std::string> RowRules::Check(std::string_view rules)
{
    faults.clear();
    for (auto const& line : Split(rules, "\n"))
        try
        {
            if (auto const rule = Trim(line); !rule.empty() && !rule.starts_with('#'))
                CheckLine(rule);
        }
        catch (std::runtime_error const& error)
        {
            Report("{}: {}", error.what(), line);
        }
    return std::move(faults);
}

void RowRules::CheckLine(std::string_view line)
{
    auto const parts = Split(line, "|");
    told = parts.size() > 1 ? Unescape(Trim(parts[1])) : "";
    auto words = Split(parts[0], " ");
    std::erase(words, "");
    RowTest counts = [](size_t) { return true; };
    if (size_t const count = words.size(); count > 3 && (words[count - 3] == "if" || words[count - 3] == "unless"))
    {
        bool const wanted = words[count - 3] == "if";
        counts = [wanted, matches = Condition(Split(words[0], ".")[0], words[count - 2], words[count - 1])](size_t row) { return matches(row) == wanted; };
        words.resize(count - 3);
    }
    if (!CheckRule(words, counts))
        throw std::runtime_error("This is no rule");
}

void RowRules::ReportRow(TableBase const& table, size_t row, std::string_view problem)
{
    Report("{} {}: {}", table.GetFileName(), table.GetKeyText(row), problem);
    if (told.empty())
        return;
    auto text = told;
    for (auto const& field : table.GetRecordType().fields())
        text = Replace(text, fmt::format("{{{}}}", field.name), Column{&table, &field}.TextAt(row));
    faults.back().append("\n").append(text);
}

RowRules::RowTest RowRules::Condition(std::string_view table, std::string const& name, std::string const& value) const
{
    auto const column = Find(fmt::format("{}.{}", table, name))[0];
    auto const names = column.field->type->names;
    if (!names.empty() && std::ranges::find(names, value, &ValueName::name) == names.end())
        throw std::runtime_error(fmt::format("{} is never {}", name, value));
    return [column, value](size_t row) { return column.TextAt(row) == value; };
}

std::vector<Column> RowRules::Find(std::string_view path) const
{
    auto const parts = Split(path, ".");
    auto const pattern = parts.size() > 1 ? parts[1] : "id";
    std::vector<Column> columns;
    for (auto const* table : tables)
        if (parts[0] == "*" || table->GetFileName() == parts[0])
            for (auto const& field : table->GetRecordType().fields())
                if (Matches(field.name, pattern))
                    columns.push_back({table, &field});
    if (columns.empty())
        throw std::runtime_error("This names a table or column that is not there");
    return columns;
}

std::vector<Column> RowRules::FindAll(std::string_view path) const
{
    auto const names = Split(path, "+");
    std::vector<Column> columns{Find(names[0])[0]};
    for (auto const& name : names | std::views::drop(1))
        columns.push_back(Find(fmt::format("{}.{}", columns[0].table->GetFileName(), name))[0]);
    return columns;
}

}
