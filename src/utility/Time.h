// Unix times, and the texts of dates and damage. `Utility` counts in seconds, `TimeExtensions` in milliseconds.
#pragma once

#include "platform/DateTime.h"

namespace Extensions {

namespace Utility {

int64_t toUnixTime(DateTime date);
DateTime fromUnixTime(int64_t seconds);

/// The start of Unix time for a text that is no date.
DateTime DateTimeParse(std::string_view text);

/// The stored form of a date: "2024-05-01T09:00:00.0000000+09:00".
std::string unixtimeToString(int64_t seconds);

}

namespace TimeExtensions {

int64_t ToUnixTime(DateTime date);
DateTime UnixTimeToDateTime(int64_t milliseconds);

}

/// "01:30:00", and "25:00:00" for a day and an hour. No time left is "00:00:00".
std::string CountdownText(TimeSpan left);

}
