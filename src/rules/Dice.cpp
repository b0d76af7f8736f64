#include "rules/Dice.h"

namespace ziz::Battle {

uint32_t Dice::Next()
{
    state += 0x9E3779B97F4A7C15;
    uint64_t mixed = state;
    mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9;
    mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
    return uint32_t((mixed ^ (mixed >> 31)) >> 32);
}

float Dice::Chance()
{
    constexpr uint32_t Steps = (1u << 24) - 1;
    return float(Next() & Steps) / float(Steps);
}

int Dice::Between(int min, int max)
{
    if (max <= min)
        return min;
    auto const count = uint64_t(int64_t(max) - min);
    return int(min + int64_t(Next() * count >> 32));
}

}
