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
        bool const isOfMainThread = std::this_thread::get_id() == mainThread;
        auto publish = [line = LogInfo{type, std::string(text), {}}, isOfMainThread] {
            if (Exists())
                Instance().Publish(line, isOfMainThread);
        };
        if (isOfMainThread)
            publish();
        else
            Scheduler::Get().Post(publish);
    });
}

void ApplicationLogHandler::Publish(LogInfo const& line, bool isOfMainThread)
{
    // A handler does not hear what it writes itself: that might never end.
    if (std::exchange(isPublishing, true))
        return;
    auto const send = [&](Event<LogInfo>& threaded, Event<LogInfo>& ofMainThread) {
        threaded.Send(line);
        if (isOfMainThread)
            ofMainThread.Send(line);
    };
    switch (line.type)
    {
    case LogType::Log: send(onReceivedThreadedLog, onReceivedLog); break;
    case LogType::Warning: send(onReceivedThreadedWarning, onReceivedWarning); break;
    case LogType::Error: send(onReceivedThreadedError, onReceivedError); break;
    case LogType::Exception: send(onReceivedThreadedException, onReceivedException); break;
    case LogType::Assert: break;
    }
    send(onReceivedThreadedAll, onReceivedAll);
    isPublishing = false;
}

}
