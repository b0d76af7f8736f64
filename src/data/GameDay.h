#pragma once

#include "platform/DateTime.h"

namespace ziz {

/// Whether a game day has begun since `last`. Days begin at 04:00; no date counts as long ago.
inline bool IsNewGameDay(DateTime last, DateTime now)
{
    constexpr TimeSpan dayStart = std::chrono::hours(4);
    return last == DateTime() || (now - dayStart).Midnight() > (last - dayStart).Midnight();
}

}
