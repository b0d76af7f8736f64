#include "master/battle/BattleStage.h"

#include "master/KnownKind.h"

namespace ziz::Master {

void BattleStageMaster::Prepare(std::vector<Record>& stages)
{
    for (auto& stage : stages)
    {
        PutRight(stage.fieldEffectType);
        PutRight(stage.victryCondisionType);
        PutRight(stage.cameraMode);
    }
}

}
