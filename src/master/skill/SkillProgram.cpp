#include "master/skill/SkillProgram.h"

namespace ziz::Master {

SkillProgramMaster::Record const* SkillProgramMaster::GetSkillData(int skillId, int rank, int skillLevel)
{
    Record const* anyLevel = nullptr;
    for (auto const* row : Where(&Record::skillId, skillId))
    {
        if (row->rank != rank)
            continue;
        if (row->skillLevel == skillLevel)
            return row;
        if (row->skillLevel == 0 && !anyLevel)
            anyLevel = row;
    }
    return anyLevel;
}

SkillWeaponMaster::Record const& SkillWeaponMaster::GetBySkillId(data::rt::SkillType kind, int skillId)
{
    return OrDefault(First([&](Record const& row) { return row.skillKind == kind && row.skillId == skillId; }));
}

}
