// How long something takes.
#pragma once

#include "Common.h"

namespace Extensions {

/// Runs from its beginning on.
class Stopwatch
{
public:
    double Milliseconds() const { return std::chrono::duration<double, std::milli>(Clock::now() - start).count(); }

private:
    using Clock = std::chrono::steady_clock;
    Clock::time_point start = Clock::now();
};

/// Tells at its end how many milliseconds it has lived, if anybody wants to know.
class StopwatchScope
{
public:
    explicit StopwatchScope(std::function<void(double)> tell = {}) : tell(std::move(tell)) {}
    StopwatchScope(StopwatchScope const&) = delete;
    ~StopwatchScope()
    {
        if (tell)
            tell(watch.Milliseconds());
    }

private:
    std::function<void(double)> tell;
    Stopwatch watch;
};

}
