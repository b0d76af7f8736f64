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
};

}
