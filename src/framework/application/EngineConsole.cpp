#include "framework/application/EngineConsole.h"

#include "platform/StackTrace.h"

#include <atomic>

namespace Modules::EngineConsole {

std::set<std::string, std::less<>> disableEventNames;

static std::atomic<bool> showsStackTrace = false;

void EnableNextLogStackTrace() { showsStackTrace = true; }

void Write(LogType type, std::string_view name, std::string_view text)
{
    auto const trace = showsStackTrace.exchange(false) ? "\n" + StackTrace().Text() : "";
    WriteLog(type, fmt::format("[{}] {}{}", name, text, trace));
}

}
