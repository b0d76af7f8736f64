#include "data/runtime/EventPoints.h"

namespace data::rt {

Master::EventRecord const* EventOf(ItemContainer const& points)
{
    if (points.itemType != ItemContainerType::EventPoint)
        return nullptr;
    if (auto const* event = Master::EventMaster::GetById(points.param1))
        return event;
    int const id = EventPointId(points);
    return Master::EventMaster::First([&](auto const& event) { return event.eventPointId1 == id || event.eventPointId2 == id; });
}

}
