// The active skills of pilots.
#pragma once

#include "master/Enums.h"
#include "master/skill/SkillTable.h"

namespace ziz::Master {

class CharacterSkillNameMaster : public SkillNameTable<CharacterSkillNameMaster>
{
public:
    static constexpr std::string_view FileName = "CharacterSkillNameData";
};

class CharacterSkillDescriptionMaster : public SkillDescriptionTable<CharacterSkillDescriptionMaster>
{
public:
    static constexpr std::string_view FileName = "CharacterSkillDescriptionData";
};

class CharacterSkillStrengthenMaster : public SkillStrengthenTable<CharacterSkillStrengthenMaster>
{
public:
    static constexpr std::string_view FileName = "CharacterSkillStrengthenData";
};

struct CharacterSkillRecord
    : SkillRow<CharacterSkillRecord, CharacterSkillNameMaster, CharacterSkillDescriptionMaster, CharacterSkillStrengthenMaster>
{
    int id = 0;
    int skillId = 0;
    int rank = 0;  ///< the pilot's limit-break stage
    int level = 0;
    std::string _name;
    int nameId = 0;
    std::string movie;
    int descriptionId = 0;
    int programId = 0;
    int minorKindId = 0;
    int strengthenId = 0;
    std::string icon;
    float conditionParam1 = 0;  ///< seconds before the first use
    float conditionParam2 = 0;  ///< seconds between two uses
    bool timesLimitEnable = false;
    int timesLimit = 0;
    data::rt::CharacterSkillEffectType effectType{};
    bool regionEnable = false;
    int regionId = 0;
    LockOnMode lockOnMode{};
    std::string effectName;
    bool canMove = false;
    bool isShowLog = false;
    std::string weaponName;
    std::string weaponName2;
    std::string timelineData;
    float damageBuff = 0;  ///< percent
    int attackCountMin_1 = 0, attackCountMax_1 = 0, baseSkillId_1 = 0;
    int attackCountMin_2 = 0, attackCountMax_2 = 0, baseSkillId_2 = 0;
    int attackCountMin_3 = 0, attackCountMax_3 = 0, baseSkillId_3 = 0;
    int attackCountMin_4 = 0, attackCountMax_4 = 0, baseSkillId_4 = 0;
    int attackCountMin_5 = 0, attackCountMax_5 = 0, baseSkillId_5 = 0;

    std::vector<SkillEffect> Effects() const { return EffectsOfSlots(*this); }

    FIELDS(CharacterSkillRecord, id, skillId, rank, level, _name, nameId, movie, descriptionId, programId, minorKindId,
           strengthenId, icon, conditionParam1, conditionParam2, timesLimitEnable, timesLimit, effectType,
           regionEnable, regionId, lockOnMode, effectName, canMove, isShowLog, weaponName, weaponName2, timelineData,
           damageBuff, attackCountMin_1, attackCountMax_1, baseSkillId_1, attackCountMin_2, attackCountMax_2,
           baseSkillId_2, attackCountMin_3, attackCountMax_3, baseSkillId_3, attackCountMin_4, attackCountMax_4,
           baseSkillId_4, attackCountMin_5, attackCountMax_5, baseSkillId_5)
};

class CharacterSkillMaster : public SkillTable<CharacterSkillMaster, CharacterSkillRecord>
{
public:
    static constexpr std::string_view FileName = "CharacterSkillData";

    using SkillTable::GetBySkillId;
    static Rows GetBySkillId(int skillId) { return Where(&Record::skillId, skillId); }
};

}
