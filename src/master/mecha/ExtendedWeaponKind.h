// The kinds of extended weapon, and what they are called and look like. Their rows are those of skills.
#pragma once

#include "master/skill/SkillKind.h"
#include "master/skill/SkillTexts.h"

namespace ziz::Master {

class ExtendedWeaponMajorKindMaster : public Table<ExtendedWeaponMajorKindMaster, int, SkillMajorKindRecord>
{
public:
    static constexpr std::string_view FileName = "ExtendedWeaponMajorKindData";

    static Record const* GetByName(std::string_view name) { return First(&Record::name, name); }
};

class ExtendedWeaponMinorKindMaster : public Table<ExtendedWeaponMinorKindMaster, int, SkillMinorKindRecord>
{
public:
    static constexpr std::string_view FileName = "ExtendedWeaponMinorKindData";

    static Rows GetByMajorId(int majorKindId) { return Where(&Record::majorKindId, majorKindId); }
    static Record const* GetByName(std::string_view name) { return First(&Record::name, name); }
};

class ExtendedWeaponNameMaster : public SkillNameTable<ExtendedWeaponNameMaster>
{
public:
    static constexpr std::string_view FileName = "ExtendedWeaponNameData";
};

struct ExtendedWeaponDescriptionRecord
{
    int id = 0;
    std::string text;
    std::string movie;  ///< "CPSKILL000" and "moviepath" mean none, too

    FIELDS(ExtendedWeaponDescriptionRecord, id, text, movie)
};

class ExtendedWeaponDescriptionMaster : public Table<ExtendedWeaponDescriptionMaster, int, ExtendedWeaponDescriptionRecord>
{
public:
    static constexpr std::string_view FileName = "ExtendedWeaponDescriptionData";
};

/// Names of pictures.
struct ExtendedWeaponIllustSetRecord
{
    int id = 0;
    std::string name;
    std::string illust;
    std::string icon;

    FIELDS(ExtendedWeaponIllustSetRecord, id, name, illust, icon)
};

class ExtendedWeaponIllustSetMaster : public Table<ExtendedWeaponIllustSetMaster, int, ExtendedWeaponIllustSetRecord>
{
public:
    static constexpr std::string_view FileName = "ExtendedWeaponIllustSetData";
};

}
