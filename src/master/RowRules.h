// Rules for the rows of master tables, as texts in content/ give them: one in each line, `#` before a comment.
//
//     TABLE.column ... [if column VALUE] [| TEXT]
//
// `unless` means all other rows. The text is told of each row that breaks the rule: {column} in it is that row's cell.
#pragma once

#include "master/TableBase.h"

namespace ziz::Master {

struct Column
{
    TableBase const* table;
    Field const* field;

    void const* At(size_t row) const { return static_cast<char const*>(table->GetRow(row)) + field->offset; }
    /// As it stands in the table's text: an enumeration's value by its name.
    std::string TextAt(size_t row) const;
};

class RowRules
{
public:
    explicit RowRules(std::span<TableBase const* const> tables) : tables(tables) {}
    virtual ~RowRules() = default;

    /// Says what is wrong, row by row, and which lines are no rules.
    std::vector<std::string> Check(std::string_view rules);

protected:
    using Words = std::vector<std::string>;
    using RowTest = std::function<bool(size_t row)>;

    /// For the rows that its condition means. False if these words are no rule.
    virtual bool CheckRule(Words const& words, RowTest const& counts) = 0;

    /// The columns that "TABLE.column" means, `id` if it names none; `#` is any digit, `*` any table.
    std::vector<Column> Find(std::string_view path) const;
    /// Those of "TABLE.column+column", which are told together.
    std::vector<Column> FindAll(std::string_view path) const;

    template <class... Args>
    void Report(fmt::format_string<Args...> text, Args&&... args)
    {
        faults.push_back(fmt::format(text, std::forward<Args>(args)...));
    }
    void ReportRow(TableBase const& table, size_t row, std::string_view problem);

private:
    void CheckLine(std::string_view line);
    RowTest Condition(std::string_view table, std::string const& name, std::string const& value) const;

    std::span<TableBase const* const> tables;
    std::vector<std::string> faults;
    std::string told;
};

}
