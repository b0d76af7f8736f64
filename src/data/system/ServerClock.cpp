#include "data/system/ServerClock.h"

namespace ziz::ServerClock {

namespace {

TimeSpan ahead{};

}

DateTime NetworkDate()
{
    return DateTime::Now() + ahead;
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
    ahead = date - DateTime::Now();
    return std::chrono::abs(ahead) <= std::chrono::minutes(10);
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
