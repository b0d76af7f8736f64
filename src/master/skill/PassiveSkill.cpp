#include "master/skill/PassiveSkill.h"

namespace ziz::Master {

PassiveSkillMaster::Rows PassiveSkillMaster::GetBySkillId(int skillId)
{
    auto rows = Where(&Record::skillId, skillId);
    std::ranges::stable_sort(rows, {}, &Record::rank);
    return rows;
}

}
