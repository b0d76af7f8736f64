// Named lines of the managers in the log: "[Scene] Title → Home".
#pragma once

#include "platform/Log.h"

#include <set>

namespace Modules::EngineConsole {

/// Names whose lines are left out.
extern std::set<std::string, std::less<>> disableEventNames;

template <class... Args>
void Event(std::string_view name, fmt::format_string<Args...> text, Args&&... args)
{
    if (!disableEventNames.contains(name))
        WriteLog(LogType::Log, fmt::format("[{}] {}", name, fmt::format(text, std::forward<Args>(args)...)));
}

}
