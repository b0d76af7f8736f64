// The program's log: its lines go to standard error and to whoever listens.
#pragma once

#include "Common.h"

namespace platform {

/// Assertions go only to who listens.
enum class LogType { Log, Warning, Error, Exception, Assert };

/// Called for each line on the thread that writes it. Where that is an exception, std::current_exception() is the one.
using LogListener = std::function<void(LogType, std::string_view)>;

void AddLogListener(LogListener listener);
void WriteLog(LogType type, std::string_view text);

template <class... Args>
void Log(fmt::format_string<Args...> text, Args&&... args)
{
    WriteLog(LogType::Log, fmt::format(text, std::forward<Args>(args)...));
}

template <class... Args>
void LogWarning(fmt::format_string<Args...> text, Args&&... args)
{
    WriteLog(LogType::Warning, fmt::format(text, std::forward<Args>(args)...));
}

template <class... Args>
void LogError(fmt::format_string<Args...> text, Args&&... args)
{
    WriteLog(LogType::Error, fmt::format(text, std::forward<Args>(args)...));
}

/// For developers' tools: what should hold, but doesn't. The program goes on.
template <class... Args>
void Assert(bool condition, fmt::format_string<Args...> text, Args&&... args)
{
    if (!condition)
        WriteLog(LogType::Assert, fmt::format(text, std::forward<Args>(args)...));
}

/// Writes what an exception says, with what was being done.
void LogException(std::exception_ptr error, std::string_view doing = {});

}
