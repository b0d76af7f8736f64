// The program's log as events, by kind of line.
#pragma once

#include "platform/Event.h"
#include "utility/Singleton.h"

namespace Modules {

struct LogInfo
{
    LogType type;
    std::string condition;
};

/// Lines of the main thread. Lines of other threads arrive at the next update step.
class ApplicationLogHandler : public Singleton<ApplicationLogHandler>
{
public:
    Event<LogInfo> onReceivedAll, onReceivedLog, onReceivedWarning, onReceivedError, onReceivedException, onReceivedAssert;

private:
    void OnCreate() override;
    void Publish(LogInfo const& line);

    bool isPublishing = false;
};

}
