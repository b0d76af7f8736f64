// What one unit has done so far, by the ways it has to do damage.
#pragma once

#include "rules/UnitCounters.h"
#include "rules/UnitStats.h"

namespace ziz::Battle {

struct DamageSource
{
    std::string name;
    std::string icon;    ///< the path of its picture; empty if it has none
    int64_t damage = 0;
    int share = 0;       ///< percent of all that the unit did
    int misses = 0, uses = 0;
    int64_t heals = 0;
};

/// Those that the unit has. If they did anything, their shares add up to 100: the largest takes what has no source.
std::vector<DamageSource> SourcesOf(UnitStats const& unit, UnitCounters const& counters);

/// The same in six kinds: blows, the pilot's skill, the machine's, extended weapons, states and all else.
std::array<int64_t, 6> DamageByKind(UnitCounters const& counters);

int64_t TotalDamage(UnitCounters const& counters);

}
