// Base skills: what starts the effects of a skill.
#pragma once

#include "master/Table.h"
#include "master/skill/SkillEnums.h"

namespace ziz::Master {

/// One node of a base skill's condition trees. A root (`parentNo` 0) names the effects that it starts.
struct BaseSkillRecord
{
    int category = 0;
    int id = 0;
    int no = 0;
    int parentNo = 0;
    SkillConditionKind conditionKind{};
    std::string conditionMemo;
    int conditionParam1 = 0, conditionParam2 = 0, conditionParam3 = 0, conditionParam4 = 0, conditionParam5 = 0;
    int effectId = 0;
    bool isShowEffectLog = false;

    /// What an operator node combines.
    std::vector<BaseSkillRecord const*> children;

    bool IsOperation() const;
    std::array<int, 5> ConditionParams() const;

    FIELDS(BaseSkillRecord, category, id, no, parentNo, conditionKind, conditionMemo, conditionParam1, conditionParam2,
           conditionParam3, conditionParam4, conditionParam5, effectId, isShowEffectLog)
};

class BaseSkillMaster : public Table<BaseSkillMaster, std::string, BaseSkillRecord>
{
public:
    static constexpr std::string_view FileName = "BaseSkillData";

    static std::string KeyOf(Record const& record);

    /// Every node of the base skill, of any category.
    static Rows GetById(int id) { return Where(&Record::id, id); }

    /// Links the operators to their children.
    static void Prepare(std::vector<Record>& nodes);
};

/// The base skill in one slot of a skill, with the attack counts between which it works.
struct SkillEffect
{
    SkillEffect(int baseSkillId, int attackCountMin, int attackCountMax);

    int attackCountMin;  ///< both -1: it works before the skill's hits
    int attackCountMax;
    BaseSkillMaster::Rows conditions;  ///< the roots; `children` leads on from there
};

/// The effects of a row with five slots, without the empty ones.
template <class Record>
std::vector<SkillEffect> EffectsOfSlots(Record const& row)
{
    struct { int baseSkillId, attackCountMin, attackCountMax; } const slots[] = {
        {row.baseSkillId_1, row.attackCountMin_1, row.attackCountMax_1},
        {row.baseSkillId_2, row.attackCountMin_2, row.attackCountMax_2},
        {row.baseSkillId_3, row.attackCountMin_3, row.attackCountMax_3},
        {row.baseSkillId_4, row.attackCountMin_4, row.attackCountMax_4},
        {row.baseSkillId_5, row.attackCountMin_5, row.attackCountMax_5}};

    std::vector<SkillEffect> effects;
    for (auto const& slot : slots)
        if (slot.baseSkillId > 0)
            effects.emplace_back(slot.baseSkillId, slot.attackCountMin, slot.attackCountMax);
    return effects;
}

/// The base skills of one group of enemy skills.
struct EnemySkillRelationDataRecord
{
    int id = 0;
    int skillGroupId = 0;
    EnemySkillCategory skillCategory{};
    int baseSkillMasterId = 0;

    BaseSkillMaster::Rows BaseSkillSet() const { return BaseSkillMaster::GetById(baseSkillMasterId); }

    FIELDS(EnemySkillRelationDataRecord, id, skillGroupId, skillCategory, baseSkillMasterId)
};

class EnemySkillRelationDataMaster : public Table<EnemySkillRelationDataMaster, int, EnemySkillRelationDataRecord>
{
public:
    static constexpr std::string_view FileName = "EnemySkillRelationData";

    static Rows GetByGroupId(int skillGroupId) { return Where(&Record::skillGroupId, skillGroupId); }
};

}
