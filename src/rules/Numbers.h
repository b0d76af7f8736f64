// How the battle compares and rounds: 32-bit floats, in the order in which the formulas are written.
#pragma once

#include "utility/Numbers.h"

namespace ziz::Battle {

inline bool IsSame(float a, float b)
{
    float const tolerance = std::max(1e-6f * std::max(std::abs(a), std::abs(b)), 8 * std::numeric_limits<float>::denorm_min());
    return std::abs(a - b) < tolerance;
}

/// The factor that a number of percent stands for.
inline float Factor(float percent) { return 1 + percent * 0.01f; }

}
