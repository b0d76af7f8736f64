#pragma once

#include "data/system/ServerClock.h"

namespace data::rt {

/// Whether a follower may be let go, who was here last at this time: he has to be away for three days.
inline bool MayLetGo(DateTime lastSeen) { return ziz::ServerClock::NetworkDate() - lastSeen >= std::chrono::days(3); }

}
