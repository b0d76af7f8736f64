#include "master/References.h"

#include "master/RowRules.h"
#include "utility/File.h"
#include "utility/Text.h"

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

/// "Event,12,List" names 12 behind "Event,". A cell without that text names nothing.
Names PartsBehind(std::string_view mark, Names cells)
{
    if (mark.empty())
        return cells;
    Names parts;
    for (auto const& cell : cells)
        if (auto const at = cell.find(mark); at != cell.npos)
            parts.push_back(Split(cell.substr(at + mark.size()), ",")[0]);
    return parts;
}

/// The columns after the first, which narrow down what that one names.
std::string RestAt(std::span<Column const> columns, size_t row)
{
    std::string rest;
    for (auto const& column : columns.subspan(1))
        rest += "+" + column.TextAt(row);
    return rest;
}

/// What may be named, and where it is.
struct Target
{
    std::unordered_set<std::string> names;
    std::string place;
};

Target RowsOf(std::span<Column const> to)
{
    Target target{{}, std::string(to[0].table->GetFileName())};
    for (size_t row = 0; row < to[0].table->GetCount(); row++)
        for (auto const& name : NamesIn(*to[0].field->type, to[0].At(row)))
            target.names.insert(name + RestAt(to, row));
    return target;
}

/// The names that the star stands for.
Target FilesLike(Path const& folder, Path const& pattern)
{
    Target target{{}, pattern.string()};
    for (auto const& file : std::filesystem::directory_iterator(folder / pattern.parent_path()))
        if (file.path().extension() == pattern.extension())
            target.names.insert(file.path().stem().string());
    return target;
}

class ReferenceCheck : public RowRules
{
public:
    ReferenceCheck(std::span<TableBase const* const> tables, Path const& content) : RowRules(tables), content(content) {}

protected:
    /// FROM -> TO [behind TEXT]
    bool CheckRule(Words const& words, RowTest const& counts) override
    {
        bool const isPart = words.size() == 5 && words[3] == "behind";
        if ((words.size() != 3 && !isPart) || words[1] != "->")
            return false;

        auto const target = words[2].find('*') == std::string::npos ? RowsOf(FindAll(words[2])) : FilesLike(content, words[2]);
        auto from = FindAll(words[0]);
        for (auto const& first : Find(words[0].substr(0, words[0].find('+'))))
        {
            from[0] = first;
            CheckColumns(from, isPart ? words[4] : "", target, counts);
        }
        return true;
    }

private:
    void CheckColumns(std::vector<Column> const& from, std::string_view mark, Target const& target, RowTest const& counts)
    {
        auto const& [table, field] = from[0];
        for (size_t row = 0; row < table->GetCount(); row++)
            if (counts(row))
                for (auto const& name : PartsBehind(mark, NamesIn(*field->type, from[0].At(row))))
                    if (!target.names.contains(name + RestAt(from, row)))
                        ReportRow(*table, row, fmt::format("{} {}{} is not in {}.", field->name, name, Tell(from, row), target.place));
    }

    static std::string Tell(std::span<Column const> columns, size_t row)
    {
        std::string text;
        for (auto const& column : columns.subspan(1))
            text += fmt::format(" with {} {}", column.field->name, column.TextAt(row));
        return text;
    }

    Path const& content;
};

}

std::vector<std::string> FindDeadReferences(std::span<TableBase const* const> tables, std::string_view rules, Path const& content)
{
    return ReferenceCheck(tables, content).Check(rules);
}

}
