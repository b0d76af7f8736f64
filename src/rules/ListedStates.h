// Conditions that list states or elements which somebody has, or lacks.
#pragma once

#include "rules/PlayerDamageCalcParams.h"

namespace ziz::Battle {

/// The list begins at the value `first`. One of those whom the condition looks at has all of it, or the first of them nothing.
template <class Has>
bool CheckListed(BuffStartParam const& start, int first, DamageCalcParams const& self, DamageCalcParams const* target, Surroundings const& surroundings, Has has)
{
    using enum SkillConditionKind;
    bool const isWanted = start.startType == AffectAbnormals || start.startType == AffectAttribute;
    auto const holds = [&](DamageCalcParams const* record) {
        int listed = 0, present = 0;
        for (int number = first; number <= 5; ++number)
            if (int const id = start.Value(number); id > 0)
            {
                ++listed;
                present += has(*record, id);
            }
        return listed > 0 && present == (isWanted ? listed : 0);
    };

    if (start.Value(1) == 1)
        return holds(&self);
    if (start.Value(1) != 2)
        return target && holds(target);
    auto const units = surroundings.Units();
    return std::ranges::any_of(isWanted ? units : units.first(std::min<size_t>(units.size(), 1)), holds);
}

}
