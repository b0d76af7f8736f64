// Days of the game begin at 04:00, weeks on a Sunday, months on the 1st.
#pragma once

#include "platform/DateTime.h"

namespace ziz {

inline constexpr TimeSpan GameDayStart = std::chrono::hours(4);

/// The calendar day to which a moment belongs.
inline DateTime GameDay(DateTime moment) { return (moment - GameDayStart).Midnight(); }

/// Whether a game day has begun since `last`. No date counts as long ago.
inline bool IsNewGameDay(DateTime last, DateTime now)
{
    return last == DateTime() || GameDay(now) > GameDay(last);
}

inline DateTime DailyNextTime(DateTime now) { return GameDay(now) + std::chrono::days(1) + GameDayStart; }

inline DateTime WeeklyNextTime(DateTime now)
{
    auto const today = GameDay(now);
    return today + std::chrono::days(7 - today.Parts().weekday) + GameDayStart;
}

inline DateTime MonthlyNextTime(DateTime now)
{
    auto const today = GameDay(now).Parts();
    return DateTime::At(today.year + today.month / 12, today.month % 12 + 1, 1) + GameDayStart;
}

}
