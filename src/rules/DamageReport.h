// What each unit did in a battle, and with what.
#pragma once

#include "rules/UnitStats.h"

namespace ziz::Battle {

ENUM(ReportOriginAttackKind, Normal, CharacterSkill, ZURSkill, ExtendedWeapon, UniqueExtendedWeapon, Others, PassiveExWeapon)

struct DamageHealDetail
{
    int64_t DamageCaused = 0;
    int UseCount = 0;
    int missCount = 0;
    int64_t HealAmount = 0;
    std::string passiveExWeaponName;
};

struct OriginAttackKindReport
{
    ReportOriginAttackKind Kind{};
    int Id = 0;  ///< of the weapon kind, skill or extended weapon
    DamageHealDetail Detail;
};

struct CharacterReport
{
    /// One entry for each way to attack that the unit has.
    explicit CharacterReport(UnitStats const& unit);

    /// What the unit has no entry for counts as `Others`.
    void Add(ReportOriginAttackKind kind, int id, DamageHealDetail const& detail);
    int64_t TotalDamageCaused() const;

    int Id = 0;  ///< the unit's number
    int KillCount = 0;
    int64_t TotalDamageSuffered = 0;
    std::vector<OriginAttackKindReport> Details;
};

struct DamageReport
{
    CharacterReport* Find(int unitNumber);

    int64_t TotalDamageCaused() const;
    int64_t TotalDamageSuffered() const;
    int TotalKillcount() const;

    std::vector<CharacterReport> CharacterReports;
};

}
