#include "platform/DateTime.h"

#include <charconv>
#include <locale.h>
#include <time.h>

namespace platform {

namespace {

using namespace std::chrono;

constexpr auto FirstDay = sys_days(year(1) / 1 / 1);
constexpr TimeSpan End = sys_days(year(10000) / 1 / 1) - FirstDay;

bool IsInRange(DateTime date)
{
    return date.ticks >= 0 && date.ticks < End.count();
}

std::optional<DateTime> MakeDate(year_month_day day, int hour, int minute, int second)
{
    if (!day.ok() || hour > 23 || minute > 59 || second > 59 || std::min({hour, minute, second}) < 0)
        return {};

    DateTime date = DateTime() + (sys_days(day) - FirstDay + hours(hour) + minutes(minute) + seconds(second));
    return IsInRange(date) ? std::optional(date) : std::nullopt;
}

/// Takes a text apart from its start, and remembers whether all that it had to find was there.
class Reader
{
public:
    explicit Reader(std::string_view text) : rest(text) { SkipBlanks(); }

    bool Skip(std::string_view anyOf)
    {
        if (rest.empty() || anyOf.find(rest.front()) == anyOf.npos)
            return false;
        rest.remove_prefix(1);
        return true;
    }

    void SkipBlanks()
    {
        while (Skip(" "));
    }

    void Expect(std::string_view anyOf) { isGood &= Skip(anyOf); }

    int Number(size_t minDigits, size_t maxDigits)
    {
        auto digits = rest.substr(0, std::min(maxDigits, rest.find_first_not_of("0123456789")));
        isGood &= digits.size() >= minDigits;
        rest.remove_prefix(digits.size());

        int number = 0;
        std::from_chars(digits.data(), digits.data() + digits.size(), number);
        return number;
    }

    /// The digits after the decimal point of a second. Those beyond a tick are dropped.
    TimeSpan Fraction()
    {
        TimeSpan fraction{};
        for (auto digit = TimeSpan(seconds(1)) / 10; !rest.empty() && std::isdigit(uint8_t(rest.front())); digit /= 10)
            fraction += digit * Number(1, 1);
        return fraction;
    }

    std::optional<minutes> Offset()
    {
        if (Skip("Zz"))
            return minutes(0);

        bool isWest = Skip("-");
        if (!isWest && !Skip("+"))
            return {};

        minutes offset = hours(Number(1, 2));
        if (Skip(":") || !IsAtEnd())
            offset += minutes(Number(2, 2));
        return isWest ? -offset : offset;
    }

    bool IsAtEnd() const { return rest.empty(); }
    bool IsGood() const { return isGood; }

private:
    std::string_view rest;
    bool isGood = true;
};

}

DateTime DateTime::Now()
{
    return FromUnix(duration_cast<TimeSpan>(system_clock::now().time_since_epoch()));
}

DateTime DateTime::At(int year, int month, int day, int hour, int minute, int second)
{
    auto date = MakeDate(std::chrono::year(year) / month / day, hour, minute, second);
    if (!date)
        throw std::out_of_range(fmt::format("there is no date {}-{}-{} {}:{}:{}", year, month, day, hour, minute, second));
    return *date;
}

DateTime DateTime::FromUnix(TimeSpan sinceEpoch)
{
    DateTime date = UnixEpoch + sinceEpoch;
    if (!IsInRange(date))
        throw std::out_of_range("the date lies outside the years 1 to 9999");
    return date;
}

TimeSpan DateTime::ToUnix() const
{
    return *this - UnixEpoch;
}

DateParts DateTime::Parts() const
{
    auto day = FirstDay + floor<days>(TimeSpan(ticks));
    year_month_day date = day;
    hh_mm_ss time(TimeSpan(ticks % TimeSpan(days(1)).count()));
    return {int(date.year()), int(unsigned(date.month())), int(unsigned(date.day())),
            int(time.hours().count()), int(time.minutes().count()), int(time.seconds().count()), int(weekday(day).c_encoding())};
}

std::optional<WrittenDate> ReadDate(std::string_view text)
{
    Reader reader(text);
    int year = reader.Number(4, 4);
    reader.Expect("-/");
    int month = reader.Number(1, 2);
    reader.Expect("-/");
    int day = reader.Number(1, 2);

    int hour = 0, minute = 0, second = 0;
    TimeSpan fraction{};
    if (!reader.Skip("T"))
        reader.SkipBlanks();
    if (!reader.IsAtEnd())
    {
        hour = reader.Number(1, 2);
        reader.Expect(":");
        minute = reader.Number(2, 2);
        if (reader.Skip(":"))
            second = reader.Number(2, 2);
        if (reader.Skip("."))
            fraction = reader.Fraction();
        reader.SkipBlanks();
    }
    auto offset = reader.Offset();
    reader.SkipBlanks();

    auto clock = MakeDate(std::chrono::year(year) / month / day, hour, minute, second);
    if (!reader.IsGood() || !reader.IsAtEnd() || !clock)
        return {};
    return WrittenDate{*clock + fraction, offset};
}

std::optional<DateTime> ParseDate(std::string_view text)
{
    auto written = ReadDate(text);
    if (!written)
        return {};

    auto date = written->offset ? written->clock - *written->offset + ZoneOffset : written->clock;
    return IsInRange(date) ? std::optional(date) : std::nullopt;
}

std::string ToStoredText(DateTime date)
{
    static_assert(ZoneOffset >= TimeSpan(0));
    hh_mm_ss zone(ZoneOffset);
    auto [year, month, day, hour, minute, second, weekday] = date.Parts();
    return fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}.{:07}+{:02}:{:02}", year, month, day, hour, minute, second,
                       date.ticks % TimeSpan(seconds(1)).count(), zone.hours().count(), zone.minutes().count());
}

std::string FormatDate(DateTime date, std::string const& pattern)
{
    static locale_t const english = newlocale(LC_ALL_MASK, "C", nullptr);

    auto parts = date.Parts();
    tm time{.tm_sec = parts.second, .tm_min = parts.minute, .tm_hour = parts.hour,
            .tm_mday = parts.day, .tm_mon = parts.month - 1, .tm_year = parts.year - 1900, .tm_wday = parts.weekday};

    // No pattern of two characters writes more than 32.
    std::string text(pattern.size() * 16 + 1, '\0');
    text.resize(strftime_l(text.data(), text.size(), pattern.c_str(), &time, english));
    return text;
}

}
