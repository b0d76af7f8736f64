#include "platform/Clock.h"

namespace platform {

namespace {

/// After a long pause the game goes on from where it was instead of catching up.
constexpr double longestFrame = 1.0 / 3;

}

Clock& GetClock()
{
    static Clock clock;
    return clock;
}

void Clock::Advance(double seconds)
{
    ++frame;
    unscaledDelta = float(seconds);
    unscaledTime += seconds;
    delta = float(std::min(seconds, longestFrame) * timeScale);
    time += delta;
}

bool Clock::TakeFixedStep()
{
    if (timeScale == 0 || fixedTime + FixedDelta > time)
        return false;
    fixedTime += FixedDelta;
    return true;
}

}
