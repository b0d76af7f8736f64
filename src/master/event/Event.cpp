#include "master/event/Event.h"

namespace ziz::Master {

namespace {

using Date = DateTime (EventRecord::*)() const;

/// Those between two of their dates, by the second.
EventMaster::Rows Between(Date start, Date end, DateTime now)
{
    auto rows = EventMaster::Where([&](EventRecord const& event) { return (event.*start)() <= now && now < (event.*end)(); });
    std::ranges::stable_sort(rows, {}, [&](EventRecord const* event) { return (event->*end)(); });
    return rows;
}

}

EventMaster::Rows EventMaster::GetActiveEvent(DateTime now)
{
    return Between(&EventRecord::StartDate, &EventRecord::EndDate, now);
}

EventMaster::Rows EventMaster::GetClosedEvent(DateTime now)
{
    return Between(&EventRecord::EndDate, &EventRecord::ShopEndDate, now);
}

}
