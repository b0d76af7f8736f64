#include "master/TextRows.h"

#include "platform/Fields.h"
#include "platform/Json.h"
#include "platform/Number.h"
#include "utility/Text.h"
#include "utility/TextEncoding.h"

namespace ziz::Master {

namespace {

using Cells = std::vector<std::string>;

/// Cells keep their escapes, but for the one of the separator.
Cells SplitCells(std::string_view line)
{
    Cells cells(1);
    for (size_t i = 0; i < line.size(); ++i)
        if (line[i] == '|')
            cells.emplace_back();
        else if (line[i] != '\\' || i + 1 == line.size())
            cells.back() += line[i];
        else if (line[++i] == '|')
            cells.back() += '|';
        else
            cells.back().append({'\\', line[i]});

    for (auto& cell : cells)
        cell = std::string(Trim(cell));
    return cells;
}

std::string WithEscapes(std::string_view text)
{
    return Replace(Replace(Replace(text, "\\", "\\\\"), "|", "\\|"), "\n", "\\n");
}

std::string WithoutEscapes(std::string_view cell)
{
    std::string text;
    for (size_t i = 0; i < cell.size(); ++i)
        if (cell[i] != '\\' || i + 1 == cell.size())
            text += cell[i];
        else
            text += cell[++i] == 'n' ? '\n' : cell[i];
    return text;
}

/// An enumeration's value may stand there by name.
void ReadNumber(std::string const& cell, Type const& type, void* value)
{
    auto named = std::ranges::find(type.names, cell, &ValueName::name);
    auto expected = StoreNumber(named == type.names.end() ? cell : std::to_string(named->value), type, value);
    if (expected.empty())
        return;
    if (!type.names.empty())
        expected = fmt::format("one of {}", fmt::join(type.names | std::views::transform(&ValueName::name), ", "));
    throw TextRowsError(fmt::format("expected {}, not \"{}\"", expected, cell));
}

void ReadDate(std::string const& cell, DateTime& value)
{
    auto date = ParseDate(cell);
    if (!date)
        throw TextRowsError(fmt::format("expected a date such as 2024-05-01 09:00, not \"{}\"", cell));
    value = *date;
}

void ReadCell(std::string const& cell, Type const& type, void* value)
{
    if (cell.empty())
        return;
    if (type.kind == Kind::Optional)
        return ReadCell(cell, *type.element, type.optional->create(value));
    if (type.kind == Kind::Text)
        *static_cast<std::string*>(value) = WithoutEscapes(cell);
    else if (type.kind == Kind::DateTime)
        ReadDate(cell, *static_cast<DateTime*>(value));
    else if (type.kind >= Kind::Int8 && type.kind <= Kind::Double)
        ReadNumber(cell, type, value);
    else if ((type.kind == Kind::List || type.kind == Kind::Vector) && cell[0] != '[')
        ReadJson(type, value, "[" + cell + "]");
    else
        ReadJson(type, value, cell);
}

class RowsReader
{
public:
    RowsReader(std::string_view fileName, Type const& list, void* rows) : fileName(fileName), list(list), rows(rows) {}

    void Read(std::string_view text)
    {
        for (auto const& content : Split(FixLineEnd(Encode::WithoutOrderMark(text)), "\n"))
        {
            ++line;
            if (Trim(content).empty() || content[0] == '#')
                continue;
            if (columns.empty())
                ReadHeader(SplitCells(content));
            else
                ReadRow(SplitCells(content));
        }
        if (!faults.empty())
            throw TextRowsError(fmt::format("{}", fmt::join(faults, "\n")));
    }

private:
    void ReadHeader(Cells const& names)
    {
        for (auto const& name : names)
        {
            columns.push_back(FindField(list.element->fields(), name));
            if (!columns.back())
                Report("there is no member \"{}\"", name);
        }
    }

    void ReadRow(Cells const& cells)
    {
        if (cells.size() != columns.size())
            return Report("{} cells for {} members", cells.size(), columns.size());

        size_t count = list.list->size(rows);
        list.list->resize(rows, count + 1);
        auto* row = static_cast<char*>(list.list->at(rows, count));
        for (size_t i = 0; i < cells.size(); ++i)
            if (columns[i])
                ReadMember(cells[i], *columns[i], row);
    }

    void ReadMember(std::string const& cell, Field const& field, char* row)
    {
        try
        {
            ReadCell(cell, *field.type, row + field.offset);
        }
        catch (std::runtime_error const& error)
        {
            Report("{}: {}", field.name, error.what());
        }
    }

    template <class... Args>
    void Report(fmt::format_string<Args...> problem, Args&&... args)
    {
        faults.push_back(fmt::format("{}:{}: {}", fileName, line, fmt::format(problem, std::forward<Args>(args)...)));
    }

    std::string_view fileName;
    Type const& list;
    void* rows;
    int line = 0;
    std::vector<Field const*> columns;
    std::vector<std::string> faults;
};

}

std::string CellText(Type const& type, void const* value)
{
    if (type.kind == Kind::Optional)
    {
        auto const* content = type.optional->get(const_cast<void*>(value));
        return content ? CellText(*type.element, content) : "";
    }
    if (type.kind == Kind::Text)
        return WithEscapes(*static_cast<std::string const*>(value));
    if (type.kind == Kind::DateTime)
    {
        auto date = *static_cast<DateTime const*>(value);
        return date == DateTime() ? "" : FormatDate(date, "%Y-%m-%d %H:%M:%S");
    }

    std::string text;
    WriteJson(type, value, text);
    auto named = std::ranges::find(type.names, text, [](auto const& each) { return std::to_string(each.value); });
    if (named != type.names.end())
        return std::string(named->name);
    bool needsNoBrackets = type.kind == Kind::Vector || (type.kind == Kind::List && type.element->kind != Kind::List);
    return Replace(needsNoBrackets ? text.substr(1, text.size() - 2) : text, "|", "\\|");
}

void ReadTextRows(std::string_view text, std::string_view fileName, Type const& list, void* rows)
{
    RowsReader(fileName, list, rows).Read(text);
}

}
