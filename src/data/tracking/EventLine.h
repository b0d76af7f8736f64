#pragma once

#include "data/system/ServerClock.h"
#include "framework/EventLog.h"
#include "framework/settings/ProjectSettings.h"

namespace ziz::Tracking {

/// Whether the game has what a service wants to see of it. Without, it does not use the service.
bool HasKey(std::string KeyInfo::*key);

struct EventLine
{
    DateTime time = ServerClock::NetworkDate();
    std::string service;
    std::string event;
    std::map<std::string, std::string> properties;

    FIELDS(EventLine, time, service, event, properties)
};

/// What is known of a player until the next line of this name.
template <class T>
struct ProfileLine
{
    DateTime time = ServerClock::NetworkDate();
    std::string service;
    std::string profile;
    T value;

    FIELDS(ProfileLine, time, service, profile, value)
};

}
