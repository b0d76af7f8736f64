// The kinds of weapon, and what weapons are called and look like.
#pragma once

#include "master/Enums.h"
#include "master/Table.h"

namespace ziz::Master {

struct WeaponKindRecord
{
    int id = 0;
    WeaponMajorKind majorKind{};
    std::string name;
    std::string icon;
    std::string nameEmpty;  ///< pictures for a place without a weapon
    std::string iconEmpty;
    int comboMax = 0;
    std::string comboMotionPrefix;  ///< with a number from 1 to `comboMax` after it: the name of a motion
    float comboEffectScale = 0;

    FIELDS(WeaponKindRecord, id, majorKind, name, icon, nameEmpty, iconEmpty, comboMax, comboMotionPrefix, comboEffectScale)
};

class WeaponKindMaster : public Table<WeaponKindMaster, int, WeaponKindRecord>
{
public:
    static constexpr std::string_view FileName = "WeaponKindData";

    static Record const* GetByName(std::string_view name) { return First(&Record::name, name); }
};

struct WeaponNameRecord
{
    int id = 0;
    std::string name;
    std::string flavorText;

    FIELDS(WeaponNameRecord, id, name, flavorText)
};

class WeaponNameMaster : public Table<WeaponNameMaster, int, WeaponNameRecord>
{
public:
    static constexpr std::string_view FileName = "WeaponNameData";

    static Record const* GetByName(std::string_view name) { return First(&Record::name, name); }
};

struct WeaponModelRecord
{
    int id = 0;
    std::string model;

    FIELDS(WeaponModelRecord, id, model)
};

class WeaponModelMaster : public Table<WeaponModelMaster, int, WeaponModelRecord>
{
public:
    static constexpr std::string_view FileName = "WeaponModelData";
};

/// Names of pictures.
struct WeaponIllustSetRecord
{
    int id = 0;
    std::string name;
    std::string iconM;
    std::string iconS;

    std::string const& illust() const { return name; }

    FIELDS(WeaponIllustSetRecord, id, name, iconM, iconS)
};

class WeaponIllustSetMaster : public Table<WeaponIllustSetMaster, int, WeaponIllustSetRecord>
{
public:
    static constexpr std::string_view FileName = "WeaponIllustSetData";
};

/// Another look of a weapon, whose own look is number 0.
struct WeaponSkinSetRecord
{
    int id = 0;
    std::string name;
    int weaponId = 0;
    int number = 0;
    int nationality = 0;
    std::string illust;
    std::string model;

    FIELDS(WeaponSkinSetRecord, id, name, weaponId, number, nationality, illust, model)
};

class WeaponSkinSetMaster : public Table<WeaponSkinSetMaster, int, WeaponSkinSetRecord>
{
public:
    static constexpr std::string_view FileName = "WeaponSkinSetData";

    static Rows GetByWeaponId(int weaponId) { return Where(&Record::weaponId, weaponId); }
};

}
