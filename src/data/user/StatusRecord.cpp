#include "data/user/StatusRecord.h"

namespace data::user {

void UserStatus::addEventPoint(int eventPointId, int64_t value)
{
    auto known = std::ranges::find(eventPoint, eventPointId, &UserEventPoint::eventPointId);
    if (known == eventPoint.end())
        known = eventPoint.insert(known, {.eventPointId = eventPointId});
    known->point += value;
}

}
