#include "utility/Time.h"

namespace Extensions {

using namespace std::chrono;

namespace {

/// Multiplying a far too large number of seconds would overflow into a date that looks right.
template <class Unit>
DateTime FromUnix(int64_t count)
{
    constexpr int64_t limit = duration_cast<Unit>(TimeSpan::max()).count();
    return DateTime::FromUnix(Unit(std::clamp(count, -limit / 2, limit / 2)));
}

}

int64_t Utility::toUnixTime(DateTime date)
{
    return floor<seconds>(date.ToUnix()).count();
}

DateTime Utility::fromUnixTime(int64_t count)
{
    return FromUnix<seconds>(count);
}

DateTime Utility::DateTimeParse(std::string_view text)
{
    return ParseDate(text).value_or(UnixEpoch);
}

std::string Utility::unixtimeToString(int64_t count)
{
    return ToStoredText(fromUnixTime(count));
}

int64_t TimeExtensions::ToUnixTime(DateTime date)
{
    return duration_cast<milliseconds>(date.ToUnix()).count();
}

DateTime TimeExtensions::UnixTimeToDateTime(int64_t count)
{
    return FromUnix<milliseconds>(count);
}

std::string CountdownText(TimeSpan left)
{
    hh_mm_ss const time(floor<seconds>(std::max(left, TimeSpan(0))));
    return fmt::format("{:02}:{:02}:{:02}", time.hours().count(), time.minutes().count(), time.seconds().count());
}

}
