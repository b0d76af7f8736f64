#include "battle/BattleSetup.h"

namespace ziz::Battle {

BattleSetup BattleSetup::OfStage(int stageId)
{
    auto const* stage = Master::BattleStageMaster::GetById(stageId);
    if (!stage)
        throw std::runtime_error(fmt::format("There is no battle stage {}.", stageId));

    return {.stage = *stage,
            .spawners = Master::BattleSpawnerMaster::GetByEncountTableId(stage->encountTableId),
            .stories = Master::BattleAdvMaster::GetByBattleStageId(stageId)};
}

}
