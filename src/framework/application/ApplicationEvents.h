// What happens to the whole program: it is put aside, comes back, or ends.
#pragma once

#include "platform/Event.h"
#include "utility/Singleton.h"

namespace Modules {

class ApplicationEventHandler : public Singleton<ApplicationEventHandler>
{
public:
    Event<> onSuspend;
    /// Seconds since it was put aside, sleep of the machine included.
    Event<double> onResume;
    Event<> onLowMemory;           ///< again and again while there is little
    Event<> onQuit;

    bool IsSuspended() const { return suspendedAt.has_value(); }

private:
    using Moment = std::chrono::nanoseconds;

    void OnCreate() override;
    void OnSuspend();
    void OnResume();

    std::optional<Moment> suspendedAt;
};

}
