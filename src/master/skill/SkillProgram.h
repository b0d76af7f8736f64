// How skills run in battle, and what units hold meanwhile.
#pragma once

#include "master/Enums.h"
#include "master/skill/SkillAttack.h"

namespace ziz::Master {

/// How a skill runs at one rank and level. Times are in seconds.
struct SkillProgramRecord
{
    int id = 0;
    int skillId = 0;  ///< the program, as skills name it
    Battle::Skill::Data::SkillType skillType{};
    int rank = 0;
    int skillLevel = 0;  ///< 0: every level without a row of its own
    Battle::Skill::Data::SkillControllerType controllerType{};
    Battle::Skill::Data::SkillSelectType selectType{};
    int useStock = 0;  ///< uses in one battle; below 0: no limit
    float duration = 0;
    Battle::Skill::Data::SkillConditionType skillConditionType{};
    float skillConditionParam1 = 0, skillConditionParam2 = 0, skillConditionParam3 = 0;
    int selectRegionDataId = 0;
    int multiLockOnDuplicateValue = 0;
    int multiLockOnMaxValue = 0;
    int attackDataSetsId = 0;
    bool attackColliderFollow = false;
    std::vector<std::string> timeLinePaths;
    std::vector<std::string> timeLineTrackNames;
    std::vector<int> buffDebuffDataId;
    data::rt::CharacterSkillEffectType characterSkillEffectType{};
    bool characterSkillRestrictUserMove = false;
    bool characterSkillRestrictSkilMove = false;
    Battle::Skill::Data::ZurSkillEffectType zurSkillEffectType{};
    bool zurSkillRestrictUserMove = false;
    bool zurSkillRestrictSkillMove = false;
    float restrictSkillMoveTime = 0;    ///< 0: until the skill ends
    float restrictSkillAttackTime = 0;  ///< 0: until the skill ends
    float multiLockReleaseTime = 0;
    float zoomInDistance = 0;  ///< 1 is the camera's usual distance
    float zoomTime = 0;
    float zoomWaitTime = 0;

    SkillAttackSetMaster::Rows AttackDataSets() const { return SkillAttackSetMaster::GetBySkillId(attackDataSetsId); }

    FIELDS(SkillProgramRecord, id, skillId, skillType, rank, skillLevel, controllerType, selectType, useStock,
           duration, skillConditionType, skillConditionParam1, skillConditionParam2, skillConditionParam3,
           selectRegionDataId, multiLockOnDuplicateValue, multiLockOnMaxValue, attackDataSetsId, attackColliderFollow,
           timeLinePaths, timeLineTrackNames, buffDebuffDataId, characterSkillEffectType,
           characterSkillRestrictUserMove, characterSkillRestrictSkilMove, zurSkillEffectType,
           zurSkillRestrictUserMove, zurSkillRestrictSkillMove, restrictSkillMoveTime, restrictSkillAttackTime,
           multiLockReleaseTime, zoomInDistance, zoomTime, zoomWaitTime)
};

class SkillProgramMaster : public Table<SkillProgramMaster, int, SkillProgramRecord>
{
public:
    static constexpr std::string_view FileName = "SkillProgramData";

    static Record const* GetSkillData(int skillId, int rank, int skillLevel);
};

/// The weapon models that a unit holds and wears during one skill.
struct SkillWeaponRecord
{
    int id = 0;
    data::rt::SkillType skillKind{};
    int skillId = 0;  ///< the skill's program
    std::string weaponName;
    data::rt::HoldType holdType{};
    data::rt::GripType right{};
    data::rt::GripType left{};
    bool backpackHidden = false;
    std::string addWeaponName1;
    std::string node1;
    std::string addWeaponName2;
    std::string node2;

    FIELDS(SkillWeaponRecord, id, skillKind, skillId, weaponName, holdType, right, left, backpackHidden,
           addWeaponName1, node1, addWeaponName2, node2)
};

class SkillWeaponMaster : public Table<SkillWeaponMaster, int, SkillWeaponRecord>
{
public:
    static constexpr std::string_view FileName = "SkillWeaponData";

    /// A record without weapons if the skill has none.
    static Record const& GetBySkillId(data::rt::SkillType kind, int skillId);
};

}
