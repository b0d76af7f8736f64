#include "master/Tables.h"
#include "master/map/SimulationMap.h"
#include "master/map/SimulationMass.h"

namespace ziz::Master {

Tables NewMapTables()
{
    return NewTables<SimulationAdvMaster, SimulationEnemyGroupInfoMaster, SimulationEnemyGroupMaster,
                     SimulationItemIllustSetMaster, SimulationMapMaster, SimulationMassMaster>();
}

}
