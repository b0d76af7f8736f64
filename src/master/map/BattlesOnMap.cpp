#include "master/map/BattlesOnMap.h"

#include "master/map/SimulationMap.h"

namespace ziz::Master {

std::vector<int> BattlesOnMap(int simulationId)
{
    std::vector<int> ids;
    for (auto const* placed : SimulationEnemyGroupInfoMaster::GetBySimulationId(simulationId))
        if (auto const* group = SimulationEnemyGroupMaster::GetByEnemyId(placed->simulationEnemyId, placed->unitId))
            ids.push_back(group->battleStageId);
    return ids;
}

}
