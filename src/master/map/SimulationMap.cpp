#include "master/map/SimulationMap.h"

#include "master/KnownKind.h"
#include "master/map/SimulationMass.h"

#include <set>

namespace ziz::Master {

namespace {

/// Collects what is wrong with one map.
class MapCheck
{
public:
    explicit MapCheck(int simulationId) : simulationId(simulationId) {}

    std::vector<std::string> Run()
    {
        auto const* map = SimulationMapMaster::GetById(simulationId);
        if (!map)
            return {fmt::format("There is no map {}.", simulationId)};

        CheckSquares();
        NeedSquare("The player's group 1", map->playerUnitInitMassId_1);
        if (map->playerUnitInitMassId_2 != 0)
            NeedSquare("The player's group 2", map->playerUnitInitMassId_2);
        for (auto const* placed : SimulationEnemyGroupInfoMaster::GetBySimulationId(simulationId))
            CheckGroup(*map, *placed);
        return std::move(faults);
    }

private:
    void CheckSquares()
    {
        auto squares = SimulationMassMaster::GetBySimulationId(simulationId);
        for (auto const* square : squares)
            if (!numbers.insert(square->massId).second)
                faults.push_back(fmt::format("Two squares of map {} have the number {}.", simulationId, square->massId));
        for (auto const* square : squares)
            for (int next : square->movableMassId)
                NeedSquare(fmt::format("The way from square {}", square->massId), next);
    }

    void CheckGroup(SimulationMapRecord const& map, SimulationEnemyGroupInfoRecord const& placed)
    {
        auto who = fmt::format("Enemy group {}", placed.unitNum);
        auto const* group = SimulationEnemyGroupMaster::GetByEnemyId(placed.simulationEnemyId, placed.unitId);
        if (!group)
        {
            faults.push_back(fmt::format("{} of map {} is not in the line-up {}.", who, simulationId, placed.simulationEnemyId));
            return;
        }

        NeedSquare(who, map.EnemyUnitInitMassId(placed.unitId));
        if (group->enemyAction == SimulationEnemyAction::Passing || group->enemyAction == SimulationEnemyAction::StopAfterMove)
            NeedSquare(who, group->finalTargetMassId);
    }

    void NeedSquare(std::string_view who, int massId)
    {
        if (!numbers.contains(massId))
            faults.push_back(fmt::format("{} leads to square {}, which map {} lacks.", who, massId, simulationId));
    }

    int simulationId;
    std::set<int> numbers;
    std::vector<std::string> faults;
};

}

int SimulationMapRecord::EnemyUnitInitMassId(int unitId) const
{
    int const squares[] = {enemyUnitInitMassId_1, enemyUnitInitMassId_2, enemyUnitInitMassId_3, enemyUnitInitMassId_4};
    return unitId >= 1 && unitId <= int(std::size(squares)) ? squares[unitId - 1] : 0;
}

std::vector<std::string> SimulationMapMaster::FindFaults(int simulationId)
{
    return MapCheck(simulationId).Run();
}

SimulationEnemyGroupInfoMaster::Record const* SimulationEnemyGroupInfoMaster::GetByUnitId(int simulationId, int unitId)
{
    return First([&](Record const& row) { return row.simulationId == simulationId && row.unitId == unitId; });
}

SimulationEnemyGroupMaster::Record const* SimulationEnemyGroupMaster::GetByEnemyId(int enemyId, int unitId)
{
    return First([&](Record const& row) { return row.simulationEnemyId == enemyId && row.unitId == unitId; });
}

void SimulationEnemyGroupMaster::Prepare(std::vector<Record>& groups)
{
    for (auto& group : groups)
    {
        PutRight(group.enemyType, SimulationEnemyType::Normal);
        PutRight(group.enemyAction, SimulationEnemyAction::Stop);
    }
}

}
