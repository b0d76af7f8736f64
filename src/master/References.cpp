#include "master/References.h"

#include "master/RowRules.h"

#include <unordered_set>

namespace ziz::Master {

namespace {

using Names = std::vector<std::string>;

/// The rows that a member names: one, several, or none.
Names NamesIn(Type const& type, void const* value)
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
            std::ranges::move(NamesIn(*type.element, type.list->at(const_cast<void*>(value), i)), std::back_inserter(all));
    return all;
}

/// The columns after the first, which narrow down what that one names.
std::string RestAt(std::span<Column const> columns, size_t row)
{
    std::string rest;
    for (auto const& column : columns.subspan(1))
        rest += "+" + column.TextAt(row);
    return rest;
}

class ReferenceCheck : public RowRules
{
public:
    using RowRules::RowRules;

protected:
    /// FROM -> TO
    bool CheckRule(Words const& words, RowTest const& counts) override
    {
        if (words.size() != 3 || words[1] != "->")
            return false;

        auto const to = FindAll(words[2]);
        std::unordered_set<std::string> known;
        for (size_t row = 0; row < to[0].table->GetCount(); row++)
            for (auto const& name : NamesIn(*to[0].field->type, to[0].At(row)))
                known.insert(name + RestAt(to, row));

        auto from = FindAll(words[0]);
        for (auto const& first : Find(words[0].substr(0, words[0].find('+'))))
        {
            from[0] = first;
            CheckColumns(from, known, to[0].table->GetFileName(), counts);
        }
        return true;
    }

private:
    void CheckColumns(std::vector<Column> const& from, std::unordered_set<std::string> const& known, std::string_view target, RowTest const& counts)
    {
        auto const& [table, field] = from[0];
        for (size_t row = 0; row < table->GetCount(); row++)
            if (counts(row))
                for (auto const& name : NamesIn(*field->type, from[0].At(row)))
                    if (!known.contains(name + RestAt(from, row)))
                        Report("{} {}: {} {}{} is not in {}.", table->GetFileName(), table->GetKeyText(row), field->name, name, Tell(from, row), target);
    }

    static std::string Tell(std::span<Column const> columns, size_t row)
    {
        std::string text;
        for (auto const& column : columns.subspan(1))
            text += fmt::format(" with {} {}", column.field->name, column.TextAt(row));
        return text;
    }
};

}

std::vector<std::string> FindDeadReferences(std::span<TableBase const* const> tables, std::string_view rules)
{
    return ReferenceCheck(tables).Check(rules);
}

}
