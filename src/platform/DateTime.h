// Dates and times in the program's one time zone, whatever zone the machine is set to.
#pragma once

#include "Common.h"

namespace platform {

/// A length of time in 100-nanosecond ticks. The units of std::chrono convert to it.
using TimeSpan = std::chrono::duration<int64_t, std::ratio<1, 10'000'000>>;

inline constexpr TimeSpan ZoneOffset = std::chrono::hours(9);

/// A date as people read it. Sunday is weekday 0.
struct DateParts
{
    int year = 1, month = 1, day = 1;
    int hour = 0, minute = 0, second = 0;
    int weekday = 0;
};

/// A moment as 100-nanosecond ticks since 0001-01-01, in the program's one time zone. 0 is "no date".
struct DateTime
{
    int64_t ticks = 0;

    static DateTime Now();

    /// Throws if there is no such day or time.
    static DateTime At(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);

    /// Throws outside the years 1 to 9999.
    static DateTime FromUnix(TimeSpan sinceEpoch);
    TimeSpan ToUnix() const;

    DateParts Parts() const;
    DateTime Midnight() const { return {ticks - ticks % TimeSpan(std::chrono::hours(24)).count()}; }

    auto operator<=>(DateTime const&) const = default;

    friend constexpr DateTime operator+(DateTime date, TimeSpan span) { return {date.ticks + span.count()}; }
    friend constexpr DateTime operator-(DateTime date, TimeSpan span) { return {date.ticks - span.count()}; }
    friend constexpr TimeSpan operator-(DateTime to, DateTime from) { return TimeSpan(to.ticks - from.ticks); }
};

/// The start of Unix time. Also stands for "no date" where 0 can't.
inline constexpr DateTime UnixEpoch = DateTime() + (std::chrono::sys_days() - std::chrono::sys_days(std::chrono::year(1) / 1 / 1) + ZoneOffset);

/// What a date text says: the clock time as written, and its offset from universal time if it names one.
struct WrittenDate
{
    DateTime clock;
    std::optional<std::chrono::minutes> offset;
};

/// Reads "2024-05-01T09:00:00.0000000+09:00" and its shorter forms, such as "2024/5/1 9:00". None for any other text.
std::optional<WrittenDate> ReadDate(std::string_view text);

/// The same as a moment; a text without an offset is in the program's zone.
std::optional<DateTime> ParseDate(std::string_view text);

/// The form in which dates are stored as text: "2024-05-01T09:00:00.0000000+09:00".
std::string ToStoredText(DateTime date);

/// By the patterns of strftime, in English whatever the machine's language: "%Y/%m/%d %H:%M".
std::string FormatDate(DateTime date, std::string const& pattern);

}

/// fmt::format("{:%Y/%m/%d %H:%M}", date)
template <>
struct fmt::formatter<platform::DateTime>
{
    constexpr auto parse(fmt::format_parse_context& context)
    {
        auto end = std::find(context.begin(), context.end(), '}');
        pattern = std::string_view(context.begin(), size_t(end - context.begin()));
        return end;
    }

    auto format(platform::DateTime date, fmt::format_context& context) const
    {
        auto text = pattern.empty() ? ToStoredText(date) : FormatDate(date, std::string(pattern));
        return std::copy(text.begin(), text.end(), context.out());
    }

    std::string_view pattern;
};
