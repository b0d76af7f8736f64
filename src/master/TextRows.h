// Rows of a master table as text that people write:
//
//     # The weapons that every pilot starts with.
//     id | name      | rarity | costs   | opensAt
//     1  | 白の剣    | Common | 10, 20  | 2024-05-01 09:00
//
// The first line names members; the others stay 0 or empty, and so does an empty cell. Lists have commas between their
// values; texts and records in them look as in JSON. In a text, \n is a new line, and \| and \\ stand for themselves.
#pragma once

#include "platform/Type.h"

namespace ziz::Master {

/// Says of each fault in which file and line it is and which member it is about.
struct TextRowsError : std::runtime_error
{
    using runtime_error::runtime_error;
};

/// Fills `rows`, a std::vector that `list` describes. `fileName` is for the faults.
void ReadTextRows(std::string_view text, std::string_view fileName, Type const& list, void* rows);

/// A member's value as it stands in such a text.
std::string CellText(Type const& type, void const* value);

template <class Record>
std::vector<Record> ReadTextRows(std::string_view text, std::string_view fileName = "text")
{
    std::vector<Record> rows;
    ReadTextRows(text, fileName, TypeOf<std::vector<Record>>, &rows);
    return rows;
}

}
