// The program's log as events, by kind of line.
#pragma once

#include "platform/Event.h"
#include "platform/StackTrace.h"
#include "utility/Singleton.h"

namespace Modules {

struct LogInfo
{
    LogType type;
    std::string condition;
    StackTrace stackTrace;
};

class ApplicationLogHandler : public Singleton<ApplicationLogHandler>
{
public:
    /// Lines of the main thread.
    Event<LogInfo> onReceivedAll, onReceivedLog, onReceivedWarning, onReceivedError, onReceivedException;
    /// Lines of any thread. Those of others arrive at the next update step.
    Event<LogInfo> onReceivedThreadedAll, onReceivedThreadedLog, onReceivedThreadedWarning, onReceivedThreadedError, onReceivedThreadedException;

private:
    void OnCreate() override;
    void Publish(LogInfo const& line, bool isOfMainThread);

    bool isPublishing = false;
};

}
