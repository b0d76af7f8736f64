// Points that come back by themselves, one after each period, until there are enough of them.
#pragma once

#include "Common.h"

namespace data::rt {

struct Regrowth
{
    int64_t points = 0;
    int64_t since = 0;  ///< from when the next point counts, in Unix seconds

    /// What has become of it. The time that has gone towards the next point stays with it.
    Regrowth At(int64_t now, int period, int64_t enough) const
    {
        if (points >= enough)
            return {points, now};
        int64_t const gained = period > 0 ? std::max<int64_t>(now - since, 0) / period : 0;
        return points + gained < enough ? Regrowth{points + gained, since + gained * period} : Regrowth{enough, now};
    }
};

}
