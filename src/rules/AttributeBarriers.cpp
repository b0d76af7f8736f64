/*
 * Keeps a fighter's barriers in a list, with the totals that are shown for them. Build adds or
 * refills entries, Remove takes them out when a state ends, and Absorb lets one barrier swallow a
 * hit. Each of them finishes a change by summing up the valid entries anew, with its own
 * exceptions.
 */
#include "rules/AttributeBarriers.h"

#include "rules/Numbers.h"

namespace ziz::Battle {

void AttributeBarriers::Build(BuffParam const& buff, int maxHp, bool isFor)
{
    int const group = buff.IntValue(2);
    // A percentage of the fighter's hit points, rounded up: 15 percent of 1001 is 150.15, so 151.
    int const hp = ToInt(std::ceil(buff.Value(1) * 0.01f * float(maxHp)));
    bool const isKnown = std::ranges::find(barriers, buff.abnormalID, &Barrier::abnormalId) != barriers.end();

    bool hasKept = false;
    for (auto& barrier : barriers)
    {
        if (!isFor)
            break;
        if (barrier.abnormalId != buff.abnormalID)
        {
            if (barrier.group == group && !hasKept)
                barrier.isValid = false;
        }
        else if (barrier.isOnlyOnce)
        {
            // A once-only barrier isn't refilled; it stays valid only if it still has points.
            barrier.isAdded = hasKept = true;
            barrier.isValid = barrier.isValid && barrier.currentHp > 0;
        }
        else
        {
            barrier.maxHp = barrier.currentHp = hp;
            barrier.isValid = true;
        }
    }
    if (!isKnown)
        barriers.push_back({buff.abnormalID, group, hp, hp, buff.Value(4) != 0, false, isFor});

    if (isFor)
        SumUp([](Barrier const& barrier) { return barrier.currentHp <= 0 && barrier.isAdded; });
}

void AttributeBarriers::Remove(int abnormalId)
{
    auto last = barriers.end();
    for (auto barrier = barriers.begin(); barrier != barriers.end(); ++barrier)
    {
        if (barrier->abnormalId != abnormalId)
            continue;
        // A once-only barrier stays listed as invalid, so Build finds it known and doesn't make a
        // fresh one.
        if (barrier->isOnlyOnce)
            barrier->isValid = false;
        else
            last = barrier;
    }
    // Erased after the loop, because erasing invalidates the iterators it runs on.
    if (last != barriers.end())
        barriers.erase(last);
    SumUp([](Barrier const& barrier) { return barrier.isOnlyOnce && barrier.currentHp <= 0; });
}

template <class LeaveOut>
void AttributeBarriers::SumUp(LeaveOut leaveOut)
{
    max = current = 0;
    for (auto const& barrier : barriers)
        if (barrier.isValid && !leaveOut(barrier))
        {
            max += float(barrier.maxHp);
            current += float(barrier.currentHp);
        }
}

float AttributeBarriers::Absorb(float damage, std::span<std::shared_ptr<AbnormalParam> const> states)
{
    Barrier* used = nullptr;
    float soonest = 0;
    for (auto const& state : states)
    {
        // Picks the state with the least time left; on a tie the earlier one stays.
        if (!state->buff->Is(SkillParameterKind::AttributeBarrierByHp) || (used && state->duration >= soonest))
            continue;
        auto barrier = std::ranges::find_if(barriers, [&](Barrier const& each) { return each.abnormalId == state->abnormalID && each.isValid; });
        if (barrier == barriers.end())
            continue;
        used = &*barrier;
        soonest = state->duration;
    }
    if (!used || used->currentHp < 1 || current <= 0)
        return damage;

    // What exceeds the barrier is lost: 100 points against a hit of 250 end at 0, and the hit
    // still returns 0.
    used->currentHp = std::max(used->currentHp - ToInt(damage), 0);
    for (auto& barrier : barriers)
        if (barrier.isOnlyOnce && barrier.currentHp < 1)
            barrier.isValid = false;
    SumUp([](Barrier const&) { return false; });
    return 0;
}

}
