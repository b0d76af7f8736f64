// A date in a record, as the game server writes it.
#pragma once

#include "data/system/ServerClock.h"
#include "platform/Type.h"

namespace data { using namespace ziz; }

namespace data::user {

struct ServerDate
{
    std::string text;

    ServerDate() = default;
    explicit ServerDate(DateTime date) : text(ServerClock::ToText(date)) {}

    /// No date if the text is none, or the first day of 1970, which servers write for "never".
    DateTime Date() const
    {
        auto date = ServerClock::Parse(text);
        return date < UnixEpoch + std::chrono::days(1) ? DateTime() : date;
    }

    /// In Unix seconds; 0 for no date.
    int64_t UnixTime() const;
};

}

template <>
struct platform::TypeMaker<data::user::ServerDate>
{
    static constexpr Type Make() { return PlainType<data::user::ServerDate>(Kind::Text); }
};
