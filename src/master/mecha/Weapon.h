// The weapons that ZURs carry.
#pragma once

#include "master/character/Nationality.h"
#include "master/mecha/WeaponAttack.h"
#include "master/mecha/WeaponKind.h"

namespace ziz {

/// The damage of a weapon over time, a whole number; 0 for a weapon that never shoots.
float FirePower(int attack, int capacity, int attackRate, int reload);

}

namespace ziz::Master {

/// Each pair Min and Max is the value at level 0 and at `levelMax`.
struct WeaponRecord : Nationalities
{
    int id = 0;
    std::string name;  ///< not shown
    int nameId = 0;
    int dictionaryNumber = 0;  ///< 0: not in the encyclopedia
    int weaponKind = 0;
    WeaponMajorKind majorKind{};
    Rarity rarity{};
    int levelMax = 0;
    int technicalPointId = 0;
    int attackId = 0;
    int attackRateMin = 0, attackRateMax = 0;  ///< shots in a second
    int reloadMin = 0, reloadMax = 0;
    int capacityMin = 0, capacityMax = 0;
    int attackRange = 0;
    int targetRange = 0;
    float bulletSpeed = 0;
    float bulletDuration = 0;
    int attackSpeed = 0;
    int randomPropertyTableId = 0;
    int extendedWeaponTableId = 0;
    int uniqueExtendedWeaponId = 0;  ///< always comes with this weapon
    int modelId = 0;
    int illustSetId = 0;
    bool cannotRecycle = false;

    std::string const& Name() const { return OrDefault(WeaponNameMaster::GetById(nameId)).name; }
    std::string const& flavorText() const { return OrDefault(WeaponNameMaster::GetById(nameId)).flavorText; }

    WeaponAttackMaster::Rows weaponAttackTable() const { return WeaponAttackMaster::GetByAttackId(attackId); }

    /// Levels out of range count as the nearest that the weapon has.
    WeaponAttackRecord const* getWeaponAttackTable(int level) const;

    /// 0 without attack rows.
    int attackMin() const;
    int attackMax() const;
    float firePoweMin() const { return FirePower(attackMin(), capacityMin, attackRateMin, reloadMin); }
    float firePoweMax() const { return FirePower(attackMax(), capacityMax, attackRateMax, reloadMax); }

    WeaponExtendedWeaponMaster::Rows extendedWeaponTable() const
    {
        return WeaponExtendedWeaponMaster::GetByTableId(extendedWeaponTableId);
    }

    /// What this table can give besides the weapon's own. Rows that name none are left out.
    ExtendedWeaponMaster::Rows extendedWeapons() const;

    FIELDS(WeaponRecord, id, name, nameId, dictionaryNumber, weaponKind, majorKind, nationality1, nationality2,
           nationality3, nationality4, rarity, levelMax, technicalPointId, attackId, attackRateMin, attackRateMax,
           reloadMin, reloadMax, capacityMin, capacityMax, attackRange, targetRange, bulletSpeed, bulletDuration,
           attackSpeed, randomPropertyTableId, extendedWeaponTableId, uniqueExtendedWeaponId, modelId, illustSetId,
           cannotRecycle)
};

class WeaponMaster : public Table<WeaponMaster, int, WeaponRecord>
{
public:
    static constexpr std::string_view FileName = "WeaponData";

    static Record const* GetByName(std::string_view name) { return First(&Record::name, name); }

    /// The highest level of any weapon.
    static int GetLevelMax();

    /// Reports the weapons without attack rows.
    void OnSetup() override;
};

}
