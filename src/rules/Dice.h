// The random numbers of one battle. The same seed gives the same numbers on every machine.
#pragma once

#include "Common.h"

namespace ziz::Battle {

class Dice
{
public:
    explicit Dice(uint32_t seed = 0) : state(seed) {}

    /// From 0 to 1; both ends can come.
    float Chance();
    /// Both ends can come.
    float Between(float min, float max) { return min + (max - min) * Chance(); }
    /// The upper end never comes, unless both are the same.
    int Between(int min, int max);
    bool Hits(float probability) { return Chance() < probability; }

private:
    uint32_t Next();

    uint64_t state;
};

}
