#include "framework/application/ApplicationLogHandler.h"

#include <thread>

namespace Modules {

void ApplicationLogHandler::OnCreate()
{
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

void ApplicationLogHandler::Publish(LogInfo const& line) const
{
    switch (line.type)
    {
    case LogType::Log: onReceivedLog.Send(line); break;
    case LogType::Warning: onReceivedWarning.Send(line); break;
    case LogType::Error: onReceivedError.Send(line); break;
    case LogType::Exception: onReceivedException.Send(line); break;
    }
    onReceivedAll.Send(line);
}

}
