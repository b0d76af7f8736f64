#include "master/skill/ZurSkill.h"

namespace ziz::Master {

ZurSkillMaster::Rows ZurSkillMaster::GetBySkillId(int skillId)
{
    auto rows = Where(&Record::skillId, skillId);
    std::erase_if(rows, [](auto const* row) { return row->level != ShownLevel; });
    std::ranges::stable_sort(rows, {}, &Record::rank);
    return rows;
}

}
