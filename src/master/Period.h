// The time in which something of a table is offered.
#pragma once

#include "utility/Time.h"

namespace ziz::Master {

/// Tables store the dates as texts. One that is no date counts as the start of Unix time.
struct Period
{
    std::string startDate;
    std::string endDate;

    DateTime StartDate() const { return Utility::DateTimeParse(startDate); }
    DateTime EndDate() const { return Utility::DateTimeParse(endDate); }
    void SetStartDate(DateTime date) { SetStartTime(Utility::toUnixTime(date)); }
    void SetEndDate(DateTime date) { SetEndTime(Utility::toUnixTime(date)); }

    /// The same in Unix time.
    int64_t StartTime() const { return Utility::toUnixTime(StartDate()); }
    int64_t EndTime() const { return Utility::toUnixTime(EndDate()); }
    void SetStartTime(int64_t seconds) { startDate = Utility::unixtimeToString(seconds); }
    void SetEndTime(int64_t seconds) { endDate = Utility::unixtimeToString(seconds); }
};

}
