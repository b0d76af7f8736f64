#include "master/References.h"

#include "utility/Text.h"

#include <unordered_set>

namespace ziz::Master {

namespace {

using Names = std::vector<std::string>;

/// The rows that a member names: one, several, or none.
Names NamesIn(Type const& type, void* value)
{
    if (type.kind == Kind::Int32)
    {
        int number = *static_cast<int const*>(value);
        return number > 0 ? Names{std::to_string(number)} : Names();
    }
    if (type.kind == Kind::Text)
    {
        auto const& text = *static_cast<std::string const*>(value);
        return text.empty() ? Names() : Names{text};
    }
    Names all;
    if (type.kind == Kind::List)
        for (size_t i = 0; i < type.list->size(value); i++)
            std::ranges::move(NamesIn(*type.element, type.list->at(value, i)), std::back_inserter(all));
    return all;
}

/// As people write it: an enumeration's value by its name.
std::string TextOf(Type const& type, void const* value)
{
    if (type.kind == Kind::Bool)
        return *static_cast<bool const*>(value) ? "true" : "false";
    if (type.kind != Kind::Int32)
        return {};

    int number = *static_cast<int const*>(value);
    auto named = std::ranges::find(type.names, number, &ValueName::value);
    return named == type.names.end() ? std::to_string(number) : std::string(named->name);
}

struct Column
{
    TableBase const* table;
    Field const* field;

    void* At(size_t row) const { return static_cast<char*>(const_cast<void*>(table->GetRow(row))) + field->offset; }
    std::string TextAt(size_t row) const { return TextOf(*field->type, At(row)); }
    Names NamesAt(size_t row) const { return NamesIn(*field->type, At(row)); }
};

bool Matches(std::string_view name, std::string_view pattern)
{
    return std::ranges::equal(name, pattern, [](char letter, char wanted) {
        return wanted == '#' ? letter >= '0' && letter <= '9' : letter == wanted;
    });
}

class ReferenceCheck
{
public:
    explicit ReferenceCheck(std::span<TableBase const* const> tables) : tables(tables) {}

    void CheckRule(std::string const& line)
    {
        auto words = Split(line, " ");
        std::erase(words, "");
        if (words.empty() || words[0].starts_with('#'))
            return;

        // FROM -> TO [if COLUMN VALUE]
        bool hasCondition = words.size() == 6 && words[3] == "if";
        if ((words.size() != 3 && !hasCondition) || words[1] != "->")
            return Report("This is no rule: {}", line);

        auto from = Find(words[0]);
        auto to = Find(words[2]);
        auto condition = hasCondition ? Find(Split(words[0], ".")[0] + "." + words[4]) : std::vector<Column>();
        if (from.empty() || to.empty() || condition.empty() == hasCondition)
            return Report("This names a table or column that is not there: {}", line);
        if (hasCondition && !CanBe(condition[0], words[5]))
            return Report("{} is never {}: {}", words[4], words[5], line);

        for (auto const& column : from)
            CheckColumn(column, to[0], [&](size_t row) { return !hasCondition || condition[0].TextAt(row) == words[5]; });
    }

    Names faults;

private:
    template <class... Args>
    void Report(fmt::format_string<Args...> text, Args&&... args)
    {
        faults.push_back(fmt::format(text, std::forward<Args>(args)...));
    }

    static bool CanBe(Column const& column, std::string_view value)
    {
        auto names = column.field->type->names;
        return names.empty() || std::ranges::find(names, value, &ValueName::name) != names.end();
    }

    /// The columns that "Table.column" means; `id` if it names none.
    std::vector<Column> Find(std::string const& path) const
    {
        auto parts = Split(path, ".");
        auto pattern = parts.size() > 1 ? parts[1] : "id";
        std::vector<Column> columns;
        for (auto const* table : tables)
            if (table->GetFileName() == parts[0])
                for (auto const& field : table->GetRecordType().fields())
                    if (Matches(field.name, pattern))
                        columns.push_back({table, &field});
        return columns;
    }

    void CheckColumn(Column const& from, Column const& to, std::function<bool(size_t row)> const& counts)
    {
        std::unordered_set<std::string> known;
        for (size_t row = 0; row < to.table->GetCount(); row++)
            for (auto& name : to.NamesAt(row))
                known.insert(std::move(name));

        auto ids = Find(std::string(from.table->GetFileName()));
        for (size_t row = 0; row < from.table->GetCount(); row++)
            if (counts(row))
                for (auto const& name : from.NamesAt(row))
                    if (!known.contains(name))
                        Report("{} {}: {} {} is not in {}.", from.table->GetFileName(), ids[0].TextAt(row), from.field->name, name,
                               to.table->GetFileName());
    }

    std::span<TableBase const* const> tables;
};

}

std::vector<std::string> FindDeadReferences(std::span<TableBase const* const> tables, std::string_view rules)
{
    ReferenceCheck check(tables);
    for (auto const& line : Split(rules, "\n"))
        check.CheckRule(line);
    return std::move(check.faults);
}

}
