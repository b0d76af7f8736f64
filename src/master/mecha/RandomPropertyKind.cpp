#include "master/mecha/RandomPropertyKind.h"

#include "utility/Sequences.h"

namespace ziz::Master {

RandomPropertyDescriptionMaster::Record const* RandomPropertyDescriptionMaster::GetById(int id)
{
    static Record const none{.name = "なし", .iconName = "ZURProperty/Outgame_propertyIcon_M_zur_01"};
    return id == 0 ? &none : GetRecord(id);
}

int RandomPropertyFilterMaster::FindMajorIndex(int majorKindId)
{
    return IndexOf(GetAllRecords(), [&](auto const* group) { return group->id == majorKindId; });
}

int RandomPropertykindMaster::FindMinorIndex(int majorKindId, int minorKindId)
{
    return IndexOf(Where(&Record::kind, majorKindId), [&](auto const* kind) { return kind->id == minorKindId; });
}

}
