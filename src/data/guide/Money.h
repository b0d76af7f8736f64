#pragma once

#include <cstdint>

namespace data::rt {

/// Nobody can have more money than this.
inline constexpr int64_t MostMoney = 999'999'999;

}
