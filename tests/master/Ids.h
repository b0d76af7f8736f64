#pragma once

#include <vector>

/// Of the rows that a table answered with.
template <class Rows>
std::vector<int> Ids(Rows const& rows)
{
    std::vector<int> ids;
    for (auto const* row : rows)
        ids.push_back(row->id);
    return ids;
}
