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
        FollowWays(map->playerUnitInitMassId_1);
        for (auto const* placed : SimulationEnemyGroupInfoMaster::GetBySimulationId(simulationId))
            CheckGroup(*map, *placed);
        return std::move(faults);
    }

private:
    void CheckSquares()
    {
        squares = SimulationMassMaster::GetBySimulationId(simulationId);
        for (int number = 0; auto const* square : squares)
        {
            if (square->massId != ++number)
                faults.push_back(fmt::format("Square {} of map {} has the number {}.", number, simulationId, square->massId));
            for (int next : square->movableMassId)
                NeedSquare(fmt::format("The way from square {}", square->massId), next);
            CheckThings(*square);
        }
    }

    /// What is to be seen on a square must also happen there.
    void CheckThings(SimulationMassRecord const& square)
    {
        if (square.itemMassType == SimulationItemMassType::Recovery && square.massType != SimulationMassType::Item)
            faults.push_back(fmt::format("Square {} of map {} shows an item that nobody can take, as its massType is not Item.", square.massId, simulationId));

        bool const hasStory = square.massType == SimulationMassType::StageGimic && square.stageGimmickType == SimulationStageGimmickType::Adventure;
        bool const isTold = std::ranges::any_of(SimulationAdvMaster::GetBySimulationId(simulationId), [&](auto const* story) {
            return story->conditionType == SimulationAdvCondition::StageGimic && story->param1 == square.massId;
        });
        if (hasStory != isTold)
            faults.push_back(fmt::format("Square {} of map {} {}.", square.massId, simulationId,
                                         hasStory ? "should tell a story, but there is none" : "has a story, but its gimmick is not Adventure"));
    }

    void FollowWays(int from)
    {
        if (!HasSquare(from) || !reached.insert(from).second)
            return;
        for (int next : squares[size_t(from - 1)]->movableMassId)
            FollowWays(next);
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

        int const start = map.EnemyUnitInitMassId(placed.unitId);
        NeedSquare(who, start);
        if (HasSquare(start) && !reached.contains(start))
            faults.push_back(fmt::format("No way leads from the player's start to enemy group {} of map {}.", placed.unitNum, simulationId));
        if (group->enemyAction == SimulationEnemyAction::Passing || group->enemyAction == SimulationEnemyAction::StopAfterMove)
            NeedSquare(who, group->finalTargetMassId);
    }

    void NeedSquare(std::string_view who, int massId)
    {
        if (!HasSquare(massId))
            faults.push_back(fmt::format("{} leads to square {}, which map {} lacks.", who, massId, simulationId));
    }

    bool HasSquare(int massId) const { return massId >= 1 && massId <= int(squares.size()); }

    int simulationId;
    SimulationMassMaster::Rows squares;
    std::set<int> reached;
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
