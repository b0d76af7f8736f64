// Named lines of the managers in the log: "[Scene] Title → Home".
#pragma once

#include "platform/Log.h"
#include "utility/Stopwatch.h"

#include <set>

namespace Modules::EngineConsole {

/// Names whose lines are left out.
extern std::set<std::string, std::less<>> disableEventNames;

/// Whether a developer also wants to read what goes well hundreds of times, such as each asset that comes.
inline bool tellsRoutine = false;

/// Of such things everybody reads which ones take long.
inline bool IsWorthTelling(Stopwatch const& watch)
{
    constexpr double slow = 100;
    return tellsRoutine || watch.Milliseconds() > slow;
}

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
