#include "data/user/StatusRecord.h"

namespace data::user {

void UserStatus::addEventPoint(int eventPointId, int64_t value)
{
    auto known = std::ranges::find_if(eventPoint, [&](auto const& points) { return points->eventPointId == eventPointId; });
    if (known == eventPoint.end())
    {
        known = eventPoint.insert(known, std::make_shared<UserEventPoint>());
        (*known)->eventPointId = eventPointId;
    }
    (*known)->point += value;
}

}
