// The two levels by which skills are sorted. List filters keep a player's choice by the position of a kind in its table.
#pragma once

#include "master/Table.h"

namespace ziz::Master {

struct SkillMajorKindRecord
{
    int id = 0;
    std::string name;
    std::string majorKindIcon;

    FIELDS(SkillMajorKindRecord, id, name, majorKindIcon)
};

class SkillMajorKindMaster : public Table<SkillMajorKindMaster, int, SkillMajorKindRecord>
{
public:
    static constexpr std::string_view FileName = "SkillMajorKindData";

    static Record const* GetByName(std::string_view name) { return First(&Record::name, name); }
};

struct SkillMinorKindRecord
{
    int id = 0;
    std::string name;
    int majorKindId = 0;
    std::string minorKindIcon;

    FIELDS(SkillMinorKindRecord, id, name, majorKindId, minorKindIcon)
};

class SkillMinorKindMaster : public Table<SkillMinorKindMaster, int, SkillMinorKindRecord>
{
public:
    static constexpr std::string_view FileName = "SkillMinorKindData";

    /// The first kind of the table stands in for an unknown one.
    static Record const* GetById(int id);
    static Rows GetByMajorId(int majorKindId) { return Where(&Record::majorKindId, majorKindId); }
    static Record const* GetByName(std::string_view name) { return First(&Record::name, name); }
};

}
