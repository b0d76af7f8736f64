#pragma once

#include "platform/graphics/Window.h"

namespace Modules {

/// The device doesn't go to sleep while any of these lives.
class StayAwake
{
public:
    StayAwake()
    {
        if (holders++ == 0)
            Window::SetNeverSleep(true);
    }
    StayAwake(StayAwake const&) = delete;
    ~StayAwake()
    {
        if (--holders == 0)
            Window::SetNeverSleep(false);
    }

private:
    static inline int holders = 0;
};

}
