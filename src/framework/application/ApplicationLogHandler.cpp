#include "framework/application/ApplicationLogHandler.h"

#include <thread>

namespace Modules {

void ApplicationLogHandler::OnCreate()
{
    // Listeners stay for ever, so one serves all instances.
    static bool isListening = false;
    if (std::exchange(isListening, true))
        return;
    AddLogListener([mainThread = std::this_thread::get_id()](LogType type, std::string_view text) {
        auto publish = [line = LogInfo{type, std::string(text)}] {
            if (Exists())
                Instance().Publish(line);
        };
        if (std::this_thread::get_id() == mainThread)
            publish();
        else
            Scheduler::Get().Post(publish);
    });
}

void ApplicationLogHandler::Publish(LogInfo const& line)
{
    // A handler does not hear what it writes itself: that might never end.
    if (std::exchange(isPublishing, true))
        return;
    switch (line.type)
    {
    case LogType::Log: onReceivedLog.Send(line); break;
    case LogType::Warning: onReceivedWarning.Send(line); break;
    case LogType::Error: onReceivedError.Send(line); break;
    case LogType::Exception: onReceivedException.Send(line); break;
    case LogType::Assert: onReceivedAssert.Send(line); break;
    }
    onReceivedAll.Send(line);
    isPublishing = false;
}

}
