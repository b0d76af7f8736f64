// Which rows of the game's tables count at this moment.
#pragma once

#include "data/system/ServerClock.h"
#include "master/event/Event.h"

namespace server {

/// An event's shop outlives the event, which says for how long.
inline bool IsOnOffer(ziz::Master::EventShopRecord const& shop)
{
    auto const& event = ziz::Master::OrDefault(ziz::Master::EventMaster::GetById(shop.eventId));
    auto const now = ziz::ServerClock::NetworkDate();
    return event.StartDate() <= now && now < event.ShopEndDate();
}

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
