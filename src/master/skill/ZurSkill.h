// The active skills of ZURs.
#pragma once

#include "master/Enums.h"
#include "master/skill/SkillTable.h"

namespace ziz::Master {

class ZurSkillNameMaster : public SkillNameTable<ZurSkillNameMaster>
{
public:
    static constexpr std::string_view FileName = "ZurSkillNameData";
};

class ZurSkillDescriptionMaster : public SkillDescriptionTable<ZurSkillDescriptionMaster>
{
public:
    static constexpr std::string_view FileName = "ZurSkillDescriptionData";
};

class ZurSkillStrengthenMaster : public SkillStrengthenTable<ZurSkillStrengthenMaster>
{
public:
    static constexpr std::string_view FileName = "ZurSkillStrengthenData";
};

struct ZurSkillRecord
    : SkillRow<ZurSkillRecord, ZurSkillNameMaster, ZurSkillDescriptionMaster, ZurSkillStrengthenMaster>
{
    int id = 0;
    int skillId = 0;
    int rank = 0;  ///< the ZUR's limit-break stage
    int level = 0;
    std::string _name;
    int nameId = 0;
    int descriptionId = 0;
    int programId = 0;
    int minorKindId = 0;
    int strengthenId = 0;
    std::string icon;
    int effectType = 0;
    LockOnMode lockOnMode{};
    std::string effectName;
    bool canMove = false;
    bool isShowLog = false;
    std::string weaponName;
    std::string weaponName2;
    std::string timelineData;
    ExtenddWaponConditonType condtionType{};  ///< how the skill gets ready
    int attackRate = 0;      ///< percent
    int attackCount = 0;
    int remindBullets = 0;
    int intialCoolime = 0;   ///< seconds before the first use
    int normalCoolime = 0;   ///< seconds between two uses
    float damageBuff = 0;    ///< percent
    int attackCountMin_1 = 0, attackCountMax_1 = 0, baseSkillId_1 = 0;
    int attackCountMin_2 = 0, attackCountMax_2 = 0, baseSkillId_2 = 0;
    int attackCountMin_3 = 0, attackCountMax_3 = 0, baseSkillId_3 = 0;
    int attackCountMin_4 = 0, attackCountMax_4 = 0, baseSkillId_4 = 0;
    int attackCountMin_5 = 0, attackCountMax_5 = 0, baseSkillId_5 = 0;

    std::vector<SkillEffect> Effects() const { return EffectsOfSlots(*this); }

    FIELDS(ZurSkillRecord, id, skillId, rank, level, _name, nameId, descriptionId, programId, minorKindId,
           strengthenId, icon, effectType, lockOnMode, effectName, canMove, isShowLog, weaponName, weaponName2,
           timelineData, condtionType, attackRate, attackCount, remindBullets, intialCoolime, normalCoolime,
           damageBuff, attackCountMin_1, attackCountMax_1, baseSkillId_1, attackCountMin_2, attackCountMax_2,
           baseSkillId_2, attackCountMin_3, attackCountMax_3, baseSkillId_3, attackCountMin_4, attackCountMax_4,
           baseSkillId_4, attackCountMin_5, attackCountMax_5, baseSkillId_5)
};

class ZurSkillMaster : public SkillTable<ZurSkillMaster, ZurSkillRecord>
{
public:
    static constexpr std::string_view FileName = "ZurSkillData";

    /// The level at which lists show a skill.
    static constexpr int ShownLevel = 10;

    using SkillTable::GetBySkillId;
    /// The skill at its highest level, one row for each rank.
    static Rows GetBySkillId(int skillId);
};

}
