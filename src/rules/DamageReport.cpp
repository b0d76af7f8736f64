#include "rules/DamageReport.h"

namespace ziz::Battle {

CharacterReport::CharacterReport(UnitStats const& unit) : Id(unit.unitNumber)
{
    using enum ReportOriginAttackKind;
    Details.push_back({Normal, unit.weaponKind});
    if (unit.pilotSkill.IsValid())
        Details.push_back({CharacterSkill, unit.pilotSkill.skillId});
    if (unit.zurSkill.IsValid())
        Details.push_back({ZURSkill, unit.zurSkill.skillId});
    if (unit.uniqueExtendedWeapon.IsValid())
        Details.push_back({UniqueExtendedWeapon, unit.uniqueExtendedWeapon.skillId});
    for (auto const& weapon : unit.extendedWeapons)
        if (weapon.IsValid())
            Details.push_back({ExtendedWeapon, weapon.skillId});
    Details.push_back({Others});
    Details.push_back({PassiveExWeapon});
}

void CharacterReport::Add(ReportOriginAttackKind kind, int id, DamageHealDetail const& detail)
{
    auto is = [&](ReportOriginAttackKind wantedKind, int wantedId) {
        return std::ranges::find_if(Details, [=](auto const& entry) { return entry.Kind == wantedKind && entry.Id == wantedId; });
    };
    auto entry = is(kind, id);
    if (entry == Details.end())
        entry = is(ReportOriginAttackKind::Others, 0);

    auto& sum = entry->Detail;
    sum.DamageCaused += detail.DamageCaused;
    sum.UseCount += detail.UseCount;
    sum.missCount += detail.missCount;
    sum.HealAmount += detail.HealAmount;
    if (!detail.passiveExWeaponName.empty())
        sum.passiveExWeaponName = detail.passiveExWeaponName;
}

int64_t CharacterReport::TotalDamageCaused() const
{
    int64_t sum = 0;
    for (auto const& entry : Details)
        sum += entry.Detail.DamageCaused;
    return sum;
}

CharacterReport* DamageReport::Find(int unitNumber)
{
    auto found = std::ranges::find(CharacterReports, unitNumber, &CharacterReport::Id);
    return found == CharacterReports.end() ? nullptr : &*found;
}

int64_t DamageReport::TotalDamageCaused() const
{
    int64_t sum = 0;
    for (auto const& unit : CharacterReports)
        sum += unit.TotalDamageCaused();
    return sum;
}

int64_t DamageReport::TotalDamageSuffered() const
{
    int64_t sum = 0;
    for (auto const& unit : CharacterReports)
        sum += unit.TotalDamageSuffered;
    return sum;
}

int DamageReport::TotalKillcount() const
{
    int sum = 0;
    for (auto const& unit : CharacterReports)
        sum += unit.KillCount;
    return sum;
}

}
