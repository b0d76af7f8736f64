// What enemies do: one row for each attack of an action set.
#pragma once

#include "master/skill/AbnormalCondition.h"

namespace ziz::Master {

/// One attack. The enemy reads groups 1 to 3 as ranges and areas, the damage calculation all five as effects.
struct EnemyActionSetRecord
{
    int id = 0;
    int actionId = 0;  ///< the set
    std::string memo;
    int priority = 0;  ///< the lowest goes first
    int initialCooltime = 0;  ///< seconds
    int normalCooltime = 0;   ///< seconds
    int attackKind = 0;
    int actionValue = 0;  ///< percent of damage that it adds

    int paramId1 = 0;
    std::string memo1_1;
    SkillTargetKind tareget1{};
    std::string memo1_2;
    float value1_1 = 0, value1_2 = 0, value1_3 = 0, value1_4 = 0, value1_5 = 0;

    int paramId2 = 0;
    std::string memo2_1;
    SkillTargetKind tareget2{};
    std::string memo2_2;
    float value2_1 = 0, value2_2 = 0, value2_3 = 0, value2_4 = 0, value2_5 = 0;

    int paramId3 = 0;
    std::string memo3_1;
    SkillTargetKind tareget3{};
    std::string memo3_2;
    float value3_1 = 0, value3_2 = 0, value3_3 = 0, value3_4 = 0, value3_5 = 0;

    float paramId4 = 0;
    std::string memo4_1;
    SkillTargetKind tareget4{};
    std::string memo4_2;
    float value4_1 = 0, value4_2 = 0, value4_3 = 0, value4_4 = 0, value4_5 = 0;

    float paramId5 = 0;
    std::string memo5_1;
    SkillTargetKind tareget5{};
    std::string memo5_2;
    float value5_1 = 0, value5_2 = 0, value5_3 = 0, value5_4 = 0, value5_5 = 0;

    /// The five groups as effects; one of kind 0 does nothing.
    std::array<SkillValue, 5> Effects() const;

    FIELDS(EnemyActionSetRecord, id, actionId, memo, priority, initialCooltime, normalCooltime, attackKind,
           actionValue, paramId1, memo1_1, tareget1, memo1_2, value1_1, value1_2, value1_3, value1_4, value1_5,
           paramId2, memo2_1, tareget2, memo2_2, value2_1, value2_2, value2_3, value2_4, value2_5, paramId3, memo3_1,
           tareget3, memo3_2, value3_1, value3_2, value3_3, value3_4, value3_5, paramId4, memo4_1, tareget4, memo4_2,
           value4_1, value4_2, value4_3, value4_4, value4_5, paramId5, memo5_1, tareget5, memo5_2, value5_1, value5_2,
           value5_3, value5_4, value5_5)
};

class EnemyActionSetMaster : public Table<EnemyActionSetMaster, int, EnemyActionSetRecord>
{
public:
    static constexpr std::string_view FileName = "EnemyActionSetData";

    static Rows GetByActionSetId(int actionId) { return Where(&Record::actionId, actionId); }
};

}
