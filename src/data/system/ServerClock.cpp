#include "data/system/ServerClock.h"

#include <atomic>

namespace ziz::ServerClock {

namespace {

std::atomic<int64_t> aheadTicks = 0;

/// The form that servers write, read in a fraction of the time: lists sort by thousands of dates.
std::optional<DateTime> ParseUsual(std::string_view text)
{
    constexpr std::string_view form = "dddd-dd-ddTdd:dd:dd+09:00";
    auto const fits = [](char letter, char wanted) { return wanted == 'd' ? letter >= '0' && letter <= '9' : letter == wanted; };
    if (text.size() != form.size() || !std::ranges::equal(text, form, fits))
        return std::nullopt;

    auto const two = [&](size_t at) { return (text[at] - '0') * 10 + text[at + 1] - '0'; };
    std::chrono::year_month_day const day{std::chrono::year(two(0) * 100 + two(2)), std::chrono::month(unsigned(two(5))), std::chrono::day(unsigned(two(8)))};
    if (!day.ok() || day.year() < std::chrono::year(1) || two(11) > 23 || two(14) > 59 || two(17) > 59)
        return std::nullopt;
    auto const time = std::chrono::hours(two(11)) + std::chrono::minutes(two(14)) + std::chrono::seconds(two(17));
    return UnixEpoch + (std::chrono::sys_days(day) - std::chrono::sys_days()) + time;
}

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
    constexpr TimeSpan unevenness = std::chrono::seconds(2);
    auto date = Parse(timestamp);
    if (date == DateTime())
        return false;
    // Answers name whole seconds and are late by their way: the one that tells most comes nearest.
    auto const told = date - DateTime::Now();
    if (told > Ahead() || told + unevenness < Ahead())
        SetAhead(told);
    return std::chrono::abs(told) <= std::chrono::minutes(10);
}

DateTime Parse(std::string_view text)
{
    if (auto usual = ParseUsual(text))
        return *usual;
    auto written = ReadDate(text);
    return written && written->offset ? written->clock + *written->offset : DateTime();
}

std::string ToText(DateTime date)
{
    return date == DateTime() ? "" : FormatDate(date - ZoneOffset, "%Y-%m-%dT%H:%M:%S+09:00");
}

}
