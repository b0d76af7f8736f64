// The enemies of a battle, and when and where they appear. A stage names both by its encounter table.
#pragma once

#include "master/Table.h"

namespace ziz::Master {

struct BattleEnemyRecord
{
    int id = 0;
    int encountTableId = 0;
    std::string comment;
    int enemyId = 0;
    int enemyLevel = 0;
    int enemyAppear = 0;  ///< weight among the enemies of the encounter

    FIELDS(BattleEnemyRecord, id, encountTableId, comment, enemyId, enemyLevel, enemyAppear)
};

class BattleEnemyMaster : public Table<BattleEnemyMaster, int, BattleEnemyRecord>
{
public:
    static constexpr std::string_view FileName = "BattleEnemyData";

    static Rows GetByEncountTableId(int encountTableId) { return Where(&Record::encountTableId, encountTableId); }
};

/// Sends waves of one enemy into the battle. Times are in seconds; upper bounds are left out of a draw, but for `countMax`.
struct BattleSpawnerRecord
{
    int id = 0;
    int encountTableId = 0;
    int enemyId = 0;  ///< a row of BattleEnemyMaster
    int dropId = 0;   ///< below 0: its enemies drop nothing
    float position_x = 0, position_y = 0, position_z = 0;
    float radius = 0;
    float detectRange = 0;
    std::vector<int> refSpawnerIndexes;  ///< ids of the spawners it waits for; none above 0: starts at once
    float activationProgressRate = 0;
    int timeLimit = 0;  ///< milliseconds
    bool isCheckOrder = false;
    int delayMin = 0, delayMax = 0;
    int durationMin = 0, durationMax = 0;
    int intervalMin = 0, intervalMax = 0;
    int countMin = 0, countMax = 0;

    /// Whether it starts when a player's unit comes near, whatever became of the others.
    bool StartsByDetection() const { return !isCheckOrder && timeLimit <= 0 && detectRange > 0; }

    FIELDS(BattleSpawnerRecord, id, encountTableId, enemyId, dropId, position_x, position_y, position_z, radius,
           detectRange, refSpawnerIndexes, activationProgressRate, timeLimit, isCheckOrder, delayMin, delayMax,
           durationMin, durationMax, intervalMin, intervalMax, countMin, countMax)
};

class BattleSpawnerMaster : public Table<BattleSpawnerMaster, int, BattleSpawnerRecord>
{
public:
    static constexpr std::string_view FileName = "BattleSpawnerData";

    static Rows GetByEncountTableId(int encountTableId) { return Where(&Record::encountTableId, encountTableId); }

    /// Sees to it that every spawner starts and ends, so that its battle can be won.
    static void Prepare(std::vector<Record>& spawners);
};

}
