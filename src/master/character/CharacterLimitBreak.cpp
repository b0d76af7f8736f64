#include "master/character/CharacterLimitBreak.h"

#include "master/item/Item.h"

namespace ziz::Master {

ItemRecord const* CharacterExceedLimitMaterialRecord::Item() const { return ItemMaster::GetById(itemId); }

CharacterExceedLimitMaterialMaster::Record const* CharacterExceedLimitMaterialMaster::GetExceedLimit(int exceedLimitId, int stage)
{
    if (stage < 2 || stage > 5)
        return nullptr;

    for (auto const* row : GetByExceedLimitId(exceedLimitId))
        if (row->stage == stage)
            return row;
    return nullptr;
}

}
