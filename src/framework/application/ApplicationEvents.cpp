#include "framework/application/ApplicationEvents.h"

#include "platform/Frame.h"

#include <ctime>

namespace Modules {

namespace {

/// Goes on while the machine sleeps and never goes back.
std::chrono::nanoseconds TimeSinceBoot()
{
    timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return std::chrono::seconds(now.tv_sec) + std::chrono::nanoseconds(now.tv_nsec);
}

}

void ApplicationEventHandler::OnCreate()
{
    GetFrame().onInput.Subscribe(*this, [this] {
        for (auto const& event : GetFrame().input)
        {
            if (event.kind == InputKind::FocusLost)
                OnSuspend();
            else if (event.kind == InputKind::FocusGained)
                OnResume();
            else if (event.kind == InputKind::Quit)
                onQuit.Send();
        }
    });
}

void ApplicationEventHandler::OnSuspend()
{
    if (suspendedAt)
        return;
    suspendedAt = TimeSinceBoot();
    onSuspend.Send();
}

void ApplicationEventHandler::OnResume()
{
    if (auto since = std::exchange(suspendedAt, std::nullopt))
        onResume.Send(std::chrono::duration<double>(TimeSinceBoot() - *since).count());
}

}
