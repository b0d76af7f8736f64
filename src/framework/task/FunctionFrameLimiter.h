// Spreads a long loop over frames: `co_await limiter.Wait(1)` before each unit of work.
#pragma once

#include "platform/Clock.h"
#include "platform/Wait.h"

namespace Modules {

class FunctionFrameLimiter
{
public:
    /// At most so many units in a frame: calls, bytes, whatever the loop counts.
    explicit FunctionFrameLimiter(uint64_t max) : max(max) {}

    /// Goes on at once while this frame has room left. The last unit of a frame may overshoot it.
    Task<> Wait(uint64_t increment, CancelToken token = {})
    {
        while (frame == GetClock().frame && current >= max)
            co_await NextFrame(token);
        if (std::exchange(frame, GetClock().frame) != GetClock().frame)
            current = 0;
        current += increment;
    }

    /// This frame's units count no more.
    void Reset() { current = 0; }

private:
    uint64_t max;
    uint64_t current = 0;
    uint64_t frame = 0;
};

}
