#include "rules/BuffSums.h"

#include "platform/Log.h"
#include "rules/Numbers.h"

namespace ziz::Battle {

namespace {

using enum SkillParameterKind;

/// Counts once for each stack of its state.
bool IsStacked(SkillParameterKind kind)
{
    switch (kind)
    {
    case CriticalBuff: case CriticalHitRate: case DamageBuff: case DamageReduceBuff: case ApplyDamageBuff:
    case PilotSkillDamageBuff: case ZURSkillDamageBuff: case ExWeaponDamageBuff: case AttackSpeedBuff: case ReloadBuff:
    case FightingBuff: case ShootingBuff: case HitBuff: case AvoidanceBuff: case DoTDamageBuff: case MeleeAttackSpeedBuff:
    case WeakAttributeDamageBuff:
        return true;
    default:
        return false;
    }
}

}

BuffSums::BuffSums() : allAttributeChange(Master::AttributeMaster::IsExist() ? Master::AttributeMaster::GetAllRecords().size() : 0) {}

float BuffSums::Sum(SkillParameterKind kind, int value) const
{
    return sums[size_t(kind)][size_t(value - 1)];
}

int BuffSums::BulletCount(int weaponKind) const
{
    auto found = std::ranges::find(bulletCounts, weaponKind, &std::pair<int, int>::first);
    return found == bulletCounts.end() ? 0 : found->second;
}

void BuffSums::Collect(std::span<Buff const> buffs)
{
    sums = {};
    attributeChange = attributeChangeBuff = {};
    std::ranges::fill(allAttributeChange, 0.0f);
    bulletCounts.clear();

    for (auto const& buff : buffs)
        if (buff->IsRunning())
            Add(*buff);
}

void BuffSums::Add(BuffParam const& buff)
{
    float const value = buff.Value(1) * buff.nationalityBuff;
    switch (buff.parameterID)
    {
    case AttributeChange:
        AddAttributeChange(buff);
        break;
    case AttributeDamageBuff:
        if (int const element = buff.IntValue(2) - 1; element >= 0 && element < 4)
            attributeChangeBuff[size_t(element)] += value;
        break;
    case BulletCountBuff:
    {
        auto found = std::ranges::find(bulletCounts, buff.IntValue(2), &std::pair<int, int>::first);
        if (found == bulletCounts.end())
            found = bulletCounts.insert(found, {buff.IntValue(2), 0});
        found->second += ToInt(value);
        break;
    }
    case AbnormalStackUp: case ApplyAbnormal: case CancelAbnormalCondition: case SkillCTSpeedBuff: case EmergencyAvoidance: case NoOperation:
        break;
    default:
        if (size_t(buff.parameterID) >= Kinds)
            break;
        auto& sum = sums[size_t(buff.parameterID)];
        float const stacks = buff.isAbnormal && IsStacked(buff.parameterID) ? float(std::max(buff.stacks, 1)) : 1;
        sum[0] += stacks * buff.Value(1) * buff.nationalityBuff;
        for (size_t i = 1; i < sum.size(); ++i)
            sum[i] += buff.values[i];
    }
}

void BuffSums::AddAttributeChange(BuffParam const& buff)
{
    int const id = buff.IntValue(2);
    int const group = Master::AttributeMaster::GetByAttributeId(id);
    if (group == 0)
        return;
    if (group < 0 || group > 4)
    {
        LogError("Attribute {} has group {}, which is no element.", id, group);
        return;
    }
    attributeChange[size_t(group - 1)] += buff.Value(1) * buff.nationalityBuff;
    if (auto const row = size_t(Master::AttributeMaster::GetByIndexId(id)); row < allAttributeChange.size())
        allAttributeChange[row] += buff.Value(1) * buff.nationalityBuff;
}

}
