#include "master/skill/SkillKind.h"

namespace ziz::Master {

SkillMinorKindMaster::Record const* SkillMinorKindMaster::GetById(int id)
{
    if (auto const* kind = GetRecord(id))
        return kind;
    return GetAllRecords().empty() ? nullptr : GetAllRecords().front();
}

}
