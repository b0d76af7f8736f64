// Which rows of the game's tables count at this moment.
#pragma once

#include "data/system/ServerClock.h"
#include "master/Period.h"

namespace server {

/// A row without an end stays, and one without dates counts always.
template <class Row>
bool IsOnOffer(Row const& row)
{
    if constexpr (std::derived_from<Row, ziz::Master::Period>)
    {
        auto const now = ziz::ServerClock::NetworkDate();
        return row.StartDate() <= now && (row.endDate.empty() || now < row.EndDate());
    }
    else
        return true;
}

/// Told by their own ids, or by those of what they belong to.
template <class Master>
std::vector<int> OnOffer(int Master::Record::*id = &Master::Record::id)
{
    std::vector<int> ids;
    for (auto const* row : Master::GetAllRecords())
        if (IsOnOffer(*row))
            ids.push_back(row->*id);
    return ids;
}

}
