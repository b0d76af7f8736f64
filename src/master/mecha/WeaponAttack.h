// What a weapon can come with: its level and attack, and an extended weapon.
#pragma once

#include "master/mecha/ExtendedWeapon.h"

namespace ziz::Master {

/// One outcome of an attack table.
struct WeaponAttackRecord
{
    int id = 0;
    int attackId = 0;
    int level = 0;
    bool award = false;  ///< shown with a crown
    int attack = 0;
    int weight = 0;  ///< in the server's draw
    int standardAttack = 0;

    FIELDS(WeaponAttackRecord, id, attackId, level, award, attack, weight, standardAttack)
};

class WeaponAttackMaster : public Table<WeaponAttackMaster, int, WeaponAttackRecord>
{
public:
    static constexpr std::string_view FileName = "WeaponAttackTableData";

    static Rows GetByAttackId(int attackId) { return Where(&Record::attackId, attackId); }
    static Record const* GetLevel(int attackId, int level);

    /// Null unless all three match.
    static Record const* GetByUserWeapon(int attackId, int level, int attack);
};

struct WeaponExtendedWeaponRecord
{
    int id = 0;
    int extendedWeaponTableId = 0;
    int extendedWeaponId = 0;
    int weight = 0;  ///< in the server's draw

    /// Null if there is none.
    ExtendedWeaponRecord const* extendedWapon() const { return ExtendedWeaponMaster::GetById(extendedWeaponId); }

    FIELDS(WeaponExtendedWeaponRecord, id, extendedWeaponTableId, extendedWeaponId, weight)
};

class WeaponExtendedWeaponMaster : public Table<WeaponExtendedWeaponMaster, int, WeaponExtendedWeaponRecord>
{
public:
    static constexpr std::string_view FileName = "WeaponExtendedWeaponTable";

    /// None for 0, whatever the table has.
    static Rows GetByTableId(int tableId) { return tableId == 0 ? Rows() : Where(&Record::extendedWeaponTableId, tableId); }
};

}
