// How long the program itself works, however busy the machine is.
#pragma once

#include <cstdlib>
#include <ctime>

namespace platform {

/// In seconds, as an ordinary build would need them: a build for finding errors tells how much slower it is.
class OwnTime
{
public:
    double Seconds() const
    {
        auto const* slowness = std::getenv("TEST_SLOWNESS");
        return double(std::clock() - start) / CLOCKS_PER_SEC / (slowness ? std::atof(slowness) : 1);
    }

private:
    std::clock_t start = std::clock();
};

}
