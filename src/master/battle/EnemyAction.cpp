#include "master/battle/EnemyAction.h"

namespace ziz::Master {

std::array<SkillValue, 5> EnemyActionSetRecord::Effects() const
{
    return {{
        {SkillParameterKind(int(paramId1)), tareget1, {value1_1, value1_2, value1_3, value1_4, value1_5}, {memo1_1, memo1_2}},
        {SkillParameterKind(int(paramId2)), tareget2, {value2_1, value2_2, value2_3, value2_4, value2_5}, {memo2_1, memo2_2}},
        {SkillParameterKind(int(paramId3)), tareget3, {value3_1, value3_2, value3_3, value3_4, value3_5}, {memo3_1, memo3_2}},
        {SkillParameterKind(int(paramId4)), tareget4, {value4_1, value4_2, value4_3, value4_4, value4_5}, {memo4_1, memo4_2}},
        {SkillParameterKind(int(paramId5)), tareget5, {value5_1, value5_2, value5_3, value5_4, value5_5}, {memo5_1, memo5_2}}}};
}

}
