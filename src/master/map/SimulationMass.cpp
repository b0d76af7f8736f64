#include "master/map/SimulationMass.h"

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

}
