#include "master/mecha/ZurLimitBreak.h"

namespace ziz::Master {

ZurExceedLimitMaterialMaster::Record const* ZurExceedLimitMaterialMaster::GetExceedLimit(int exceedLimitId, int stage)
{
    for (auto const* row : GetByExceedLimitId(exceedLimitId))
        if (row->stage == stage)
            return row;
    return nullptr;
}

}
