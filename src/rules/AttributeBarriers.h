// Barriers that states put before a fighter's hit points. Each takes a hit whole, however large, until it is used up.
#pragma once

#include "rules/Buff.h"

namespace ziz::Battle {

class AttributeBarriers
{
public:
    struct Barrier
    {
        int abnormalId = 0;
        int group = 0;  ///< one of a group takes the place of the others
        int maxHp = 0;
        int currentHp = 0;
        bool isOnlyOnce = false;  ///< not built again while its state lasts
        bool isAdded = false;     ///< its state was put on again since
        bool isValid = false;
    };

    /// Builds the buff's barrier, or builds it up again. `isFor` tells whether it is this fighter's to have.
    void Build(BuffParam const& buff, int maxHp, bool isFor);
    void Remove(int abnormalId);

    /// What is left of a hit of that size. The barrier whose state ends first takes it.
    float Absorb(float damage, std::span<std::shared_ptr<AbnormalParam> const> states);

    float MaxValue() const { return max; }
    float CurrentValue() const { return current; }
    std::span<Barrier const> All() const { return barriers; }

private:
    template <class LeaveOut>
    void SumUp(LeaveOut leaveOut);

    std::vector<Barrier> barriers;
    float max = 0;
    float current = 0;
};

}
