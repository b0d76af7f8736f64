#include "master/skill/AbnormalCondition.h"

namespace ziz::Master {

SkillValue AbnormalConditionRecord::Effect() const
{
    return {paramId1, target1, {value1_1, value1_2, value1_3, value1_4, value1_5}, {memo1_1, memo1_2}};
}

int AttributeMaster::GetByIndexId(int id)
{
    auto const& rows = GetAllRecords();
    return int(std::ranges::find(rows, id, [](auto const* row) { return row->id; }) - rows.begin());
}

AttributeMaster::Record const& AttributeMaster::GetByIndexData(int index)
{
    auto const& rows = GetAllRecords();
    return OrDefault(index >= 0 && index < int(rows.size()) ? rows[index] : nullptr);
}

}
