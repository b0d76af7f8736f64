#pragma once

#include "platform/Clock.h"

namespace ziz {

/// The game's time stands still while it lives.
class TimeStop
{
public:
    TimeStop() : before(std::exchange(GetClock().timeScale, 0)) {}
    TimeStop(TimeStop const&) = delete;
    ~TimeStop()
    {
        if (GetClock().timeScale == 0)  // nobody has decided otherwise meanwhile
            GetClock().timeScale = before;
    }

private:
    float before;
};

}
