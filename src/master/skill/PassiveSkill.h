// The passive skills of pilots and ZURs.
#pragma once

#include "master/skill/SkillTable.h"

namespace ziz::Master {

class PassiveSkillNameMaster : public SkillNameTable<PassiveSkillNameMaster>
{
public:
    static constexpr std::string_view FileName = "PassiveSkillNameData";
};

class PassiveSkillDescriptionMaster : public SkillDescriptionTable<PassiveSkillDescriptionMaster>
{
public:
    static constexpr std::string_view FileName = "PassiveSkillDescriptionData";
};

class PassiveSkillStrengthenMaster : public SkillStrengthenTable<PassiveSkillStrengthenMaster>
{
public:
    static constexpr std::string_view FileName = "PassiveSkillStrengthenData";
};

struct PassiveSkillRecord
    : SkillRow<PassiveSkillRecord, PassiveSkillNameMaster, PassiveSkillDescriptionMaster, PassiveSkillStrengthenMaster>
{
    int id = 0;
    int skillId = 0;
    int rank = 0;  ///< the limit-break stage of the pilot or ZUR
    int level = 0;
    std::string _name;
    int nameId = 0;
    int descriptionId = 0;
    int minorKindId = 0;
    int strengthenId = 0;
    bool isShowLog = false;
    std::string icon;
    int baseSkillId = 0;

    /// Always one, which does nothing if the base skill is missing.
    std::vector<SkillEffect> Effects() const { return {SkillEffect(baseSkillId, 1, 1)}; }

    FIELDS(PassiveSkillRecord, id, skillId, rank, level, _name, nameId, descriptionId, minorKindId, strengthenId,
           isShowLog, icon, baseSkillId)
};

class PassiveSkillMaster : public SkillTable<PassiveSkillMaster, PassiveSkillRecord>
{
public:
    static constexpr std::string_view FileName = "PassiveSkillData";

    using SkillTable::GetBySkillId;
    /// All rows of the skill by rank.
    static Rows GetBySkillId(int skillId);
};

}
