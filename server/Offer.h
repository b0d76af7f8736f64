// Which rows of the game's tables count at this moment.
#pragma once

#include "data/system/ServerClock.h"
#include "master/Period.h"

namespace server {

/// The ids of a table's rows that are on offer now. A row without an end stays.
template <class Master>
std::vector<int> OnOffer()
{
    auto const now = ziz::ServerClock::NetworkDate();
    std::vector<int> ids;
    for (auto const* row : Master::GetAllRecords())
    {
        if constexpr (std::derived_from<typename Master::Record, ziz::Master::Period>)
            if (now < row->StartDate() || (!row->endDate.empty() && now >= row->EndDate()))
                continue;
        ids.push_back(row->id);
    }
    return ids;
}

}
