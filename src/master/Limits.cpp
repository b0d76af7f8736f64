#include "master/Limits.h"

#include "master/RowRules.h"
#include "utility/Numbers.h"
#include "utility/Text.h"

#include <map>

namespace ziz::Master {

namespace {

double NumberAt(Column const& column, size_t row)
{
    switch (column.field->type->kind)
    {
    case Kind::Int32: return *static_cast<int const*>(column.At(row));
    case Kind::Float: return *static_cast<float const*>(column.At(row));
    default: throw std::runtime_error("This column holds no numbers");
    }
}

double ToNumber(std::string const& word)
{
    if (auto const number = ParseNumber<double>(word))
        return *number;
    throw std::runtime_error(fmt::format("{} is no number", word));
}

/// What the rows of one group have in common: "skillId 101, rank 2".
std::string GroupAt(std::vector<Column> const& columns, size_t row)
{
    std::string text;
    for (auto const& column : columns)
        text += fmt::format("{}{} {}", text.empty() ? "" : ", ", column.field->name, column.TextAt(row));
    return text;
}

class LimitCheck : public RowRules
{
public:
    using RowRules::RowRules;

protected:
    bool CheckRule(Words const& words, RowTest const& wanted) override
    {
        counts = &wanted;
        for (auto const& column : words.size() > 1 ? Find(words[0]) : std::vector<Column>())
            if (Says(words, "is * or more"))
                CheckRange(column, ToNumber(words[2]), HUGE_VAL, words[2] + " or more");
            else if (Says(words, "is * to *"))
                CheckRange(column, ToNumber(words[2]), ToNumber(words[4]), fmt::format("{} to {}", words[2], words[4]));
            else if (Says(words, "is at most *"))
                CheckOrder(column, Find(TableOf(column) + words[4])[0]);
            else if (Says(words, "is not *"))
                CheckDifference(column, Find(TableOf(column) + words[3])[0]);
            else if (Says(words, "adds up by *"))
                CheckWeights(column, FindAll(TableOf(column) + words[4]));
            else if (Says(words, "counts from * by *"))
                CheckCount(column, ToNumber(words[3]), FindAll(TableOf(column) + words[5]));
            else if (Says(words, "climbs from * by *"))
                CheckCount(column, ToNumber(words[3]), FindAll(TableOf(column) + words[5]), true);
            else if (Says(words, "is a date"))
                CheckDates(column);
            else
                return false;
        return words.size() > 1;
    }

private:
    static std::string TableOf(Column const& column) { return fmt::format("{}.", column.table->GetFileName()); }

    /// Behind the column; a star is any word.
    static bool Says(Words const& words, std::string_view rule)
    {
        auto const wanted = Split(rule, " ");
        return std::ranges::equal(words | std::views::drop(1), wanted, [](auto const& word, auto const& each) { return each == "*" || each == word; });
    }

    template <class Test>
    void ForEachRow(Column const& column, Test test)
    {
        for (size_t row = 0; row < column.table->GetCount(); row++)
            if ((*counts)(row))
                test(row, NumberAt(column, row));
    }

    void ReportCell(Column const& column, size_t row, std::string_view problem)
    {
        ReportRow(*column.table, row, fmt::format("{} is {}, {}.", column.field->name, column.TextAt(row), problem));
    }

    void CheckRange(Column const& column, double lowest, double highest, std::string const& range)
    {
        ForEachRow(column, [&](size_t row, double number) {
            if (number < lowest || number > highest)
                ReportCell(column, row, "but should be " + range);
        });
    }

    void CheckOrder(Column const& column, Column const& other)
    {
        ForEachRow(column, [&](size_t row, double number) {
            if (number > NumberAt(other, row))
                ReportCell(column, row, fmt::format("more than {}, which is {}", other.field->name, other.TextAt(row)));
        });
    }

    void CheckDifference(Column const& column, Column const& other)
    {
        ForEachRow(column, [&](size_t row, double number) {
            if (number == NumberAt(other, row))
                ReportCell(column, row, fmt::format("the same as {}", other.field->name));
        });
    }

    void CheckWeights(Column const& column, std::vector<Column> const& groupedBy)
    {
        CheckRange(column, 0, HUGE_VAL, "0 or more");
        std::map<std::string, double> sums;
        ForEachRow(column, [&](size_t row, double number) { sums[GroupAt(groupedBy, row)] += number; });
        for (auto const& [group, sum] : sums)
            if (sum <= 0)
                Report("{}: nothing can be drawn from {}, as no {} there is above 0.", column.table->GetFileName(), group, column.field->name);
    }

    void CheckCount(Column const& column, double first, std::vector<Column> const& groupedBy, bool mayRepeat = false)
    {
        std::map<std::string, double> next;
        ForEachRow(column, [&](size_t row, double number) {
            auto const group = GroupAt(groupedBy, row);
            double const wanted = next.try_emplace(group, first).first->second;
            if (mayRepeat && wanted > first && number == wanted - 1)
                return;
            if (number != wanted)
                ReportCell(column, row, fmt::format("but {} comes next for {}", wanted, group));
            next[group] = number + 1;
        });
    }

    void CheckDates(Column const& column)
    {
        for (size_t row = 0; row < column.table->GetCount(); row++)
            if (auto const text = column.TextAt(row); (*counts)(row) && !text.empty() && !ParseDate(text))
                ReportCell(column, row, "but should be a date");
    }

    RowTest const* counts = nullptr;
};

}

std::vector<std::string> FindBrokenLimits(std::span<TableBase const* const> tables, std::string_view rules)
{
    return LimitCheck(tables).Check(rules);
}

}
