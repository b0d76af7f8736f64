#include "data/user/ServerDate.h"

#include "utility/Time.h"

namespace data::user {

int64_t ServerDate::UnixTime() const
{
    auto date = Date();
    return date == DateTime() ? 0 : Utility::toUnixTime(date);
}

}
