// The one clock of the program, moved once a frame.
#pragma once

#include "Common.h"

namespace platform {

struct Clock
{
    uint64_t frame = 0;

    float delta = 0;          ///< seconds since the last frame, scaled
    float unscaledDelta = 0;
    double time = 0;          ///< seconds since the start, scaled
    double unscaledTime = 0;
    float timeScale = 1;

    double fixedTime = 0;
    static constexpr double FixedDelta = 1.0 / 60;

    void Advance(double seconds);
    /// Takes one fixed step from the time that has passed, if there is enough.
    bool TakeFixedStep();
};

Clock& GetClock();

}
