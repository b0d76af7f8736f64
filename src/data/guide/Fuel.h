// How much fuel the player may still take in.
#pragma once

#include <cstdint>

namespace data::rt {

/// The most ingots that can be turned into fuel at once, after what items add.
int64_t MostIngotsForFuel(int fuelOfItems = 0);
/// Filling up to the last drop is allowed.
bool IsTooMuchFuel(int64_t added);

}
