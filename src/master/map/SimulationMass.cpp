#include "master/map/SimulationMass.h"

#include "master/KnownKind.h"

namespace ziz::Master {

SimulationMassMaster::Rows SimulationMassMaster::GetBySimulationId(int simulationId)
{
    auto squares = Where(&Record::simulationId, simulationId);
    std::ranges::stable_sort(squares, {}, &Record::massId);
    return squares;
}

SimulationMassMaster::Record const* SimulationMassMaster::GetByMassId(int simulationId, int massId)
{
    for (auto const* square : Where(&Record::simulationId, simulationId))
        if (square->massId == massId)
            return square;
    return nullptr;
}

void SimulationMassMaster::Prepare(std::vector<Record>& squares)
{
    for (auto& square : squares)
    {
        PutRight(square.massTag);
        PutRight(square.massType, SimulationMassType::Normal);
        PutRight(square.itemMassType, SimulationItemMassType::None);
        PutRight(square.stageGimmickType, SimulationStageGimmickType::None);
    }
}

}
