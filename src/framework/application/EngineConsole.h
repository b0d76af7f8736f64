// Named lines of the managers in the log: "[Scene] Title → Home".
#pragma once

#include "platform/Log.h"

#include <set>

namespace Modules::EngineConsole {

/// Names whose lines are left out.
extern std::set<std::string, std::less<>> disableEventNames;

/// The next line also tells where it came from.
void EnableNextLogStackTrace();

void Write(LogType type, std::string_view name, std::string_view text);

template <class... Args>
void Event(LogType type, std::string_view name, fmt::format_string<Args...> text, Args&&... args)
{
    if (!disableEventNames.contains(name))
        Write(type, name, fmt::format(text, std::forward<Args>(args)...));
}

template <class... Args>
void Event(std::string_view name, fmt::format_string<Args...> text, Args&&... args)
{
    Event(LogType::Log, name, text, std::forward<Args>(args)...);
}

}
