// What a unit has done so far in a battle, by cause.
#pragma once

#include "rules/Buff.h"

namespace ziz::Battle {

struct UnitCounters
{
    static constexpr size_t Causes = 8;

    std::array<int64_t, Causes> appliedDamages{};
    std::array<int, Causes> missCounts{};
    std::array<int, Causes> usedCounts{};
    std::array<int64_t, Causes> appliedHeals{};
    int64_t takenDamages = 0;
    int defeatEnemies = 0;
    std::string passiveExWeaponName;

    void AddDamage(CalcSkillType cause, bool isHit, int damage)
    {
        if (isHit)
            appliedDamages[size_t(cause)] += damage;
        else
            ++missCounts[size_t(cause)];
    }
    void AddHeal(CalcSkillType cause, int healed) { appliedHeals[size_t(cause)] += healed; }
    void AddUseCount(CalcSkillType cause) { ++usedCounts[size_t(cause)]; }

    /// One attack counts as at most one use of a state that hurts, and one stack of it.
    void InitDotDamageFlag() { dot = stackedDot = {}; }
    void AddUseDotDamage()
    {
        for (auto* flags : {&dot, &stackedDot})
            if (flags->isUsed && !std::exchange(flags->isCounted, true))
                AddUseCount(CalcSkillType::DotDamage);
    }
    void MarkDotDamage(bool isStack) { (isStack ? stackedDot : dot).isUsed = true; }

private:
    struct Flags
    {
        bool isUsed = false;
        bool isCounted = false;
    };
    Flags dot, stackedDot;
};

}
