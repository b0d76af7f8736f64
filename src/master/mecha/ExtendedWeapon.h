// The extended weapons: armament that a weapon brings along and that works like a skill.
#pragma once

#include "master/Enums.h"
#include "master/mecha/ExtendedWeaponKind.h"
#include "master/skill/BaseSkill.h"

namespace ziz::Battle {

/// The programs that run extended weapons.
ENUM(ExpandWeaponKind,
     None = 0, ShotterDrone = 4, MultiLockMissile = 15, AssaultArmor = 31, MeleeDrone = 45, LaiDrone = 51,
     Smoothbore = 66, DiffusionBullet = 68, PenetrationBullet, ExplosionBullet, EnergyBall, Missile, GrenadeLauncher,
     Javelin, FrontShockWave, PerimetryShockWave, BombShot, Boomerang, RandomDance, PursuitEnchantment = 82, Vorlakin)

}

namespace ziz::Master {

struct ExtendedWeaponRecord
{
    int id = 0;
    std::string name;  ///< not shown
    int nameId = 0;
    int minorKindId = 0;  ///< the same for all variants of one extended weapon
    WeaponMajorKind weaponKind{};
    int fight = 0;
    int shoot = 0;
    Battle::ExpandWeaponKind programId{};
    int programVariation = 0;
    LockOnMode lockOnMode{};
    std::string effectName;
    int illustSetId = 0;
    int descriptionId = 0;
    ExtenddWaponConditonType condtionType{};
    int attackRate = 0;  ///< percent, for the condition Probability
    int attackCount = 0;  ///< for the condition Count
    int remindBullets = 0;
    int intialCoolime = 0;  ///< seconds before the first use
    int normalCoolime = 0;  ///< seconds between two uses
    int damageBuff = 0;  ///< percent
    int attackCountMin_1 = 0, attackCountMax_1 = 0, baseSkillId_1 = 0;
    int attackCountMin_2 = 0, attackCountMax_2 = 0, baseSkillId_2 = 0;
    int attackCountMin_3 = 0, attackCountMax_3 = 0, baseSkillId_3 = 0;
    int attackCountMin_4 = 0, attackCountMax_4 = 0, baseSkillId_4 = 0;
    int attackCountMin_5 = 0, attackCountMax_5 = 0, baseSkillId_5 = 0;

    std::string const& Name() const { return OrDefault(ExtendedWeaponNameMaster::GetById(nameId)).name; }

    /// "なし" without a description.
    std::string description() const;
    std::string const& movie() const { return OrDefault(ExtendedWeaponDescriptionMaster::GetById(descriptionId)).movie; }

    SkillMinorKindRecord const& minorKind() const { return OrDefault(ExtendedWeaponMinorKindMaster::GetById(minorKindId)); }
    SkillMajorKindRecord const& majorKind() const { return OrDefault(ExtendedWeaponMajorKindMaster::GetById(majorKindId())); }
    int majorKindId() const { return minorKind().majorKindId; }

    /// Null if there are none.
    ExtendedWeaponIllustSetRecord const* illustSet() const { return ExtendedWeaponIllustSetMaster::GetById(illustSetId); }

    std::vector<SkillEffect> effects() const { return EffectsOfSlots(*this); }

    FIELDS(ExtendedWeaponRecord, id, name, nameId, minorKindId, weaponKind, fight, shoot, programId, programVariation,
           lockOnMode, effectName, illustSetId, descriptionId, condtionType, attackRate, attackCount, remindBullets,
           intialCoolime, normalCoolime, damageBuff, attackCountMin_1, attackCountMax_1, baseSkillId_1, attackCountMin_2,
           attackCountMax_2, baseSkillId_2, attackCountMin_3, attackCountMax_3, baseSkillId_3, attackCountMin_4,
           attackCountMax_4, baseSkillId_4, attackCountMin_5, attackCountMax_5, baseSkillId_5)
};

class ExtendedWeaponMaster : public Table<ExtendedWeaponMaster, int, ExtendedWeaponRecord>
{
public:
    static constexpr std::string_view FileName = "ExtendedWeaponData";

    /// 0 names no extended weapon, whatever the table has.
    static Record const* GetById(int id) { return id == 0 ? nullptr : GetRecord(id); }
    static Record const* GetByName(std::string_view name) { return First(&Record::name, name); }
};

}
