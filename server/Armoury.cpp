#include "server/Armoury.h"

#include "data/runtime/Weapon.h"
#include "server/Belongings.h"
#include "utility/Random.h"

namespace server {

UserWeapon DrawWeapon(int weaponId, int lowestLevel, int highestLevel)
{
    auto const& master = Master::OrDefault(Master::WeaponMaster::GetById(weaponId));
    auto attacks = master.weaponAttackTable();
    UserWeapon weapon{.weaponId = weaponId};
    if (lowestLevel < 1 && highestLevel < 1 && !attacks.empty())
        weapon.level = SampleOne(attacks)->level;
    else
    {
        int const lowest = std::max(lowestLevel, 1);
        weapon.level = std::min(RandomUtility::RandomInRange(lowest, std::max(highestLevel, lowest)), std::max(master.levelMax, 1));
    }
    std::erase_if(attacks, [&](auto const* row) { return row->level != weapon.level; });
    if (auto const* attack = WeightSample(attacks, &Master::WeaponAttackRecord::weight))
    {
        weapon.attack = attack->attack;
        weapon.award = attack->award;
    }
    if (auto const* extended = WeightSample(master.extendedWeaponTable(), &Master::WeaponExtendedWeaponRecord::weight))
        weapon.extendedWeaponId_1 = extended->extendedWeaponId;
    auto const properties = data::rt::DrawProperties(Master::WeaponRandomPropertyMaster::GetByTableId(master.randomPropertyTableId));
    std::tie(weapon.randomPropertyId_1, weapon.randomPropertyId_2, weapon.randomPropertyId_3) = std::tuple_cat(properties);
    return weapon;
}

UserWeapon& KeepWeapon(PlayerData& player, UserWeapon drawn)
{
    auto& kept = GiveWeapon(player, drawn.weaponId);
    drawn.id = kept.id;
    drawn.userId = kept.userId;
    drawn.acquisitionDate = kept.acquisitionDate;
    drawn.isNew = kept.isNew;
    MeetExtendedWeapon(player, drawn.extendedWeaponId_1);
    return kept = std::move(drawn);
}

UserWeapon& FindWeapon(PlayerData& player, int weaponId, int lowestLevel, int highestLevel)
{
    return KeepWeapon(player, DrawWeapon(weaponId, lowestLevel, highestLevel));
}

}
