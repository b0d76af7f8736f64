// The turn-based quest maps: who starts where, and which stories play.
#pragma once

#include "master/Table.h"
#include "platform/Enum.h"

namespace ziz {

/// A battle against `Boss` is the last of its quest.
ENUM(SimulationEnemyType, Normal = 1, Mass, Battle, Boss)

/// How a group moves in the enemy's turn.
ENUM(SimulationEnemyAction,
     Move = 1,       // after the nearest group of the player
     Passing,        // between its start and `finalTargetMassId`
     StopAfterMove,  // to `finalTargetMassId`
     Stop)

/// When a story plays. `StageGimic` asks for the square `param1`, `DefeatedEnemy` for the group `param1`.
ENUM(SimulationAdvCondition, StartBefore = 1, StartAfter, StageGimic, DefeatedEnemy, End)

}

namespace ziz::Master {

struct SimulationMapRecord
{
    int id = 0;  ///< the same as `simulationId`
    int simulationId = 0;
    int turnMax = 0;
    int playerUnitInitMassId_1 = 0, playerUnitInitMassId_2 = 0;
    int enemyUnitInitMassId_1 = 0, enemyUnitInitMassId_2 = 0, enemyUnitInitMassId_3 = 0, enemyUnitInitMassId_4 = 0;

    /// Where the enemy group of this `unitId` starts; 0 if there is no such group.
    int EnemyUnitInitMassId(int unitId) const;

    FIELDS(SimulationMapRecord, id, simulationId, turnMax, playerUnitInitMassId_1, playerUnitInitMassId_2,
           enemyUnitInitMassId_1, enemyUnitInitMassId_2, enemyUnitInitMassId_3, enemyUnitInitMassId_4)
};

class SimulationMapMaster : public Table<SimulationMapMaster, int, SimulationMapRecord>
{
public:
    static constexpr std::string_view FileName = "SimulationMapData";

    /// What keeps a map from being played, in words. Such a map must not be opened.
    static std::vector<std::string> FindFaults(int simulationId);
};

/// Puts a group of a line-up on a map.
struct SimulationEnemyGroupInfoRecord
{
    int id = 0;
    int simulationId = 0;
    int unitNum = 0;  ///< the group's number on the map
    int simulationEnemyId = 0;
    int unitId = 0;

    FIELDS(SimulationEnemyGroupInfoRecord, id, simulationId, unitNum, simulationEnemyId, unitId)
};

class SimulationEnemyGroupInfoMaster : public Table<SimulationEnemyGroupInfoMaster, int, SimulationEnemyGroupInfoRecord>
{
public:
    static constexpr std::string_view FileName = "SimulationEnemyGroupInfoData";

    static Rows GetBySimulationId(int simulationId) { return Where(&Record::simulationId, simulationId); }
    static Record const* GetByUnitId(int simulationId, int unitId);
};

/// One group of a line-up, and the battle that meeting it starts.
struct SimulationEnemyGroupRecord
{
    int id = 0;
    int simulationEnemyId = 0;
    int unitId = 0;
    int battleStageId = 0;
    SimulationEnemyType enemyType{};
    SimulationEnemyAction enemyAction{};
    int finalTargetMassId = 0;
    std::string enemyIcon;

    FIELDS(SimulationEnemyGroupRecord, id, simulationEnemyId, unitId, battleStageId, enemyType, enemyAction,
           finalTargetMassId, enemyIcon)
};

class SimulationEnemyGroupMaster : public Table<SimulationEnemyGroupMaster, int, SimulationEnemyGroupRecord>
{
public:
    static constexpr std::string_view FileName = "SimulationEnemyGroupData";

    static Record const* GetByEnemyId(int enemyId, int unitId);

    static void Prepare(std::vector<Record>& groups);
};

struct SimulationAdvRecord
{
    int id = 0;
    int simulationId = 0;
    int preAvdId = 0;
    SimulationAdvCondition conditionType{};
    int param1 = 0;
    int param2 = 0;
    int storyId = 0;
    bool miniAdv = false;

    FIELDS(SimulationAdvRecord, id, simulationId, preAvdId, conditionType, param1, param2, storyId, miniAdv)
};

class SimulationAdvMaster : public Table<SimulationAdvMaster, int, SimulationAdvRecord>
{
public:
    static constexpr std::string_view FileName = "SimulationAdvData";

    static Rows GetBySimulationId(int simulationId) { return Where(&Record::simulationId, simulationId); }
};

}
