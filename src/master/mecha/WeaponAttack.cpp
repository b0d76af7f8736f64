#include "master/mecha/WeaponAttack.h"

namespace ziz::Master {

WeaponAttackMaster::Record const* WeaponAttackMaster::GetLevel(int attackId, int level)
{
    for (auto const* row : GetByAttackId(attackId))
        if (row->level == level)
            return row;
    return nullptr;
}

WeaponAttackMaster::Record const* WeaponAttackMaster::GetByUserWeapon(int attackId, int level, int attack)
{
    for (auto const* row : GetByAttackId(attackId))
        if (row->level == level && row->attack == attack)
            return row;
    return nullptr;
}

}
