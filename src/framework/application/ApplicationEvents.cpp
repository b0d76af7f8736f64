#include "framework/application/ApplicationEvents.h"

#include "framework/device/NativePlugin.h"
#include "platform/Frame.h"
#include "platform/Wait.h"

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

/// No desktop tells that memory runs out.
Task<> WatchMemory()
{
    constexpr double seconds = 5;
    constexpr uint32_t little = 100;  // megabytes
    while (true)
    {
        co_await RealSeconds(seconds);
        auto const left = ziz::MemoryChecker::GetFreeMemory();
        if (left > 0 && left < little)  // 0: nobody knows
            ApplicationEventHandler::Instance().onLowMemory.Send();
    }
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
    WatchMemory().EndWith(Token()).Forget();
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
