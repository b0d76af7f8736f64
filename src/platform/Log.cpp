#include "platform/Log.h"

#include <mutex>

namespace platform {

namespace {

std::mutex mutex;

std::vector<LogListener>& Listeners()
{
    static std::vector<LogListener> listeners;
    return listeners;
}

constexpr std::string_view Prefix(LogType type)
{
    constexpr std::string_view prefixes[] = {"", "warning: ", "error: ", "error: "};
    return prefixes[size_t(type)];
}

}

void AddLogListener(LogListener listener)
{
    std::lock_guard lock(mutex);
    Listeners().push_back(std::move(listener));
}

void WriteLog(LogType type, std::string_view text)
{
    std::vector<LogListener> listeners;
    {
        std::lock_guard lock(mutex);
        if (type != LogType::Assert)
            std::fputs(fmt::format("{}{}\n", Prefix(type), text).c_str(), stderr);  // never fails, as on a full disk
        listeners = Listeners();
    }
    for (auto const& listener : listeners)
        listener(type, text);
}

void LogException(std::exception_ptr error, std::string_view doing)
{
    auto const write = [doing](std::string_view text) { WriteLog(LogType::Exception, fmt::format("{}{}{}", doing, doing.empty() ? "" : ": ", text)); };
    try
    {
        std::rethrow_exception(error);
    }
    catch (std::exception const& known)
    {
        write(known.what());
    }
    catch (...)
    {
        write("an error of unknown type");
    }
}

}
