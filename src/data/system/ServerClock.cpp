#include "data/system/ServerClock.h"

#include <atomic>

namespace ziz::ServerClock {

namespace {

std::atomic<int64_t> aheadTicks = 0;

}

TimeSpan Ahead()
{
    return TimeSpan(aheadTicks);
}

void SetAhead(TimeSpan ahead)
{
    aheadTicks = ahead.count();
}

DateTime NetworkDate()
{
    return DateTime::Now() + Ahead();
}

int64_t NetworkTime()
{
    return std::chrono::floor<std::chrono::seconds>(NetworkDate().ToUnix()).count();
}

bool Set(std::string_view timestamp)
{
    auto date = Parse(timestamp);
    if (date == DateTime())
        return false;
    SetAhead(date - DateTime::Now());
    return std::chrono::abs(Ahead()) <= std::chrono::minutes(10);
}

DateTime Parse(std::string_view text)
{
    auto written = ReadDate(text);
    return written && written->offset ? written->clock + *written->offset : DateTime();
}

std::string ToText(DateTime date)
{
    return date == DateTime() ? "" : FormatDate(date - ZoneOffset, "%Y-%m-%dT%H:%M:%S+09:00");
}

}
