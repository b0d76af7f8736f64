#include "master/mecha/Weapon.h"

#include "platform/Log.h"
#include "utility/Numbers.h"

namespace ziz {

float FirePower(int attack, int capacity, int attackRate, int reload)
{
    float const damage = float(int64_t(attack) * capacity);
    float const seconds = float(capacity) / float(attackRate) + 1 + float(reload);
    float const power = RoundHalfEven(damage / seconds);
    return std::isfinite(power) ? power : 0;
}

}

namespace ziz::Master {

WeaponAttackRecord const* WeaponRecord::getWeaponAttackTable(int level) const
{
    return WeaponAttackMaster::GetLevel(attackId, std::min(std::max(level, 1), levelMax));
}

int WeaponRecord::attackMin() const
{
    auto const rows = weaponAttackTable();
    return rows.empty() ? 0 : std::ranges::min(rows, {}, &WeaponAttackRecord::attack)->attack;
}

int WeaponRecord::attackMax() const
{
    auto const rows = weaponAttackTable();
    return rows.empty() ? 0 : std::ranges::max(rows, {}, &WeaponAttackRecord::attack)->attack;
}

ExtendedWeaponMaster::Rows WeaponRecord::extendedWeapons() const
{
    ExtendedWeaponMaster::Rows weapons;
    for (auto const* row : extendedWeaponTable())
        if (auto const* weapon = row->extendedWapon())
            weapons.push_back(weapon);
    return weapons;
}

int WeaponMaster::GetLevelMax()
{
    int highest = 0;
    for (auto const* weapon : GetAllRecords())
        highest = std::max(highest, weapon->levelMax);
    return highest;
}

void WeaponMaster::OnSetup()
{
    std::string unarmed;
    for (auto const* weapon : GetAllRecords())
        if (weapon->weaponAttackTable().empty())
            unarmed += fmt::format(" {}", weapon->id);
    if (!unarmed.empty())
        LogError("WeaponData: these weapons have no rows in WeaponAttackTableData and count as without attack:{}", unarmed);
}

}
