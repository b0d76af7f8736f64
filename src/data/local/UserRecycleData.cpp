#include "data/local/UserRecycleData.h"

#include "master/mecha/Weapon.h"
#include "utility/Sequences.h"

namespace ziz::LocalData {

AutoRecycleSetting const* UserRecycleData::GetByRarity(Rarity rarity) const
{
    return FirstWith(data, rarity, &AutoRecycleSetting::rarity);
}

bool UserRecycleData::CanRecycle(data::user::UserWeapon const& weapon) const
{
    auto const* master = Master::WeaponMaster::GetById(weapon.weaponId);
    auto const* setting = master ? GetByRarity(master->rarity) : nullptr;
    return setting && setting->enabled && !master->cannotRecycle && !weapon.isLocked && weapon.level <= setting->level;
}

void UserRecycleData::Set(Rarity rarity, bool enabled, int level)
{
    auto* setting = FirstWith(data, rarity, &AutoRecycleSetting::rarity);
    if (!setting)
        setting = &data.emplace_back();
    *setting = {rarity, enabled, level};
}

}
