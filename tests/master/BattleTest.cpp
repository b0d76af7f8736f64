#include "master/battle/Encounter.h"
#include "master/battle/Enemy.h"
#include "master/map/SimulationMap.h"
#include "master/map/SimulationMass.h"

#include <gtest/gtest.h>

using namespace ziz;
using namespace ziz::Master;

TEST(Enemy, GrowsInEqualStepsFromItsFirstLevel)
{
    struct { int levelMax, min, max, level, value; } const cases[] = {
        {10, 100, 200, 1, 100}, {10, 100, 200, 10, 190}, {10, 100, 200, 12, 210}, {10, 100, 200, -1, 100},
        {0, 100, 200, 50, 100}, {2, 10, 13, 2, 11}, {2, 13, 10, 2, 12},
        {100, 1'000'000, 900'000'000, 100, 891'010'000}, {1, 0, 2'000'000'000, 3, 2'147'483'647}};

    for (auto const& [levelMax, min, max, level, value] : cases)
        EXPECT_EQ((EnemyRecord{.levelMax = levelMax}.AtLevel(level, min, max)), value);
}

TEST(Spawner, CanAlwaysStartAndEnd)
{
    BattleSpawnerMaster table;
    table.SetRecords({{.id = 1, .encountTableId = 7, .refSpawnerIndexes = {2}, .durationMin = 10, .durationMax = 10},
                      {.id = 2, .encountTableId = 7, .refSpawnerIndexes = {3}},
                      {.id = 3, .encountTableId = 7, .refSpawnerIndexes = {1, 9}},
                      {.id = 4, .encountTableId = 7, .refSpawnerIndexes = {1, 5}},
                      {.id = 5, .encountTableId = 7, .detectRange = 30, .refSpawnerIndexes = {5}},
                      {.id = 9, .encountTableId = 8}});

    auto waitsFor = [](int id) { return BattleSpawnerMaster::GetById(id)->refSpawnerIndexes; };
    EXPECT_EQ(waitsFor(1), std::vector<int>());
    EXPECT_EQ(waitsFor(2), std::vector{3});
    EXPECT_EQ(waitsFor(3), std::vector{1});
    EXPECT_EQ(waitsFor(4), (std::vector{1, 5}));
    EXPECT_EQ(waitsFor(5), std::vector{5});
    EXPECT_EQ(BattleSpawnerMaster::GetById(1)->intervalMin, 1);
    EXPECT_EQ(BattleSpawnerMaster::GetById(2)->intervalMin, 0);
}

TEST(SimulationMap, TakesKindsThatNobodyKnowsForOrdinaryOnes)
{
    SimulationMassMaster squares;
    squares.SetRecords({{.id = 1}, {.id = 2, .massType = SimulationMassType(9), .itemMassType = SimulationItemMassType::Recovery}});
    EXPECT_EQ(SimulationMassMaster::GetById(1)->itemMassType, SimulationItemMassType::None);
    EXPECT_EQ(SimulationMassMaster::GetById(2)->itemMassType, SimulationItemMassType::Recovery);
    EXPECT_EQ(SimulationMassMaster::GetById(2)->massType, SimulationMassType::Normal);
}

TEST(SimulationMap, TellsWhichOfItsRowsLeadNowhere)
{
    SimulationMapMaster maps;
    SimulationMassMaster squares;
    SimulationEnemyGroupInfoMaster placed;
    SimulationEnemyGroupMaster groups;
    SimulationAdvMaster stories;
    maps.SetRecords({{.id = 1, .playerUnitInitMassId_1 = 1, .enemyUnitInitMassId_1 = 2},
                     {.id = 2, .playerUnitInitMassId_1 = 1, .enemyUnitInitMassId_1 = 2},
                     {.id = 4, .playerUnitInitMassId_1 = 2, .enemyUnitInitMassId_1 = 1}});
    squares.SetRecords({{.id = 1, .simulationId = 1, .massId = 2},
                        {.id = 2, .simulationId = 2, .massId = 1, .movableMassId = {3}},
                        {.id = 3, .simulationId = 1, .massId = 1, .movableMassId = {2}},
                        {.id = 4, .simulationId = 4, .massId = 1, .massType = SimulationMassType::StageGimic,
                         .stageGimmickType = SimulationStageGimmickType::Adventure, .movableMassId = {2}},
                        {.id = 5, .simulationId = 4, .massId = 2, .itemMassType = SimulationItemMassType::Recovery},
                        {.id = 6, .simulationId = 4, .massId = 4}});
    placed.SetRecords({{.id = 1, .simulationId = 1, .unitNum = 1, .simulationEnemyId = 5, .unitId = 1},
                       {.id = 2, .simulationId = 2, .unitNum = 1, .simulationEnemyId = 5, .unitId = 1},
                       {.id = 3, .simulationId = 2, .unitNum = 2, .simulationEnemyId = 5, .unitId = 2},
                       {.id = 4, .simulationId = 4, .unitNum = 1, .simulationEnemyId = 5, .unitId = 1}});
    groups.SetRecords({{.id = 1, .simulationEnemyId = 5, .unitId = 1, .enemyAction = SimulationEnemyAction::Stop}});
    stories.SetRecords({{.id = 1, .simulationId = 4, .conditionType = SimulationAdvCondition::StageGimic, .param1 = 2}});

    EXPECT_EQ(SimulationMassMaster::GetBySimulationId(1)[1]->massId, 2);
    EXPECT_EQ(SimulationMapMaster::FindFaults(1), std::vector<std::string>());
    EXPECT_EQ(SimulationMapMaster::FindFaults(2), (std::vector<std::string>{
        "The way from square 1 leads to square 3, which map 2 lacks.",
        "Enemy group 1 leads to square 2, which map 2 lacks.",
        "Enemy group 2 of map 2 is not in the line-up 5."}));
    EXPECT_EQ(SimulationMapMaster::FindFaults(3), std::vector<std::string>{"There is no map 3."});
    EXPECT_EQ(SimulationMapMaster::FindFaults(4), (std::vector<std::string>{
        "Square 1 of map 4 should tell a story, but there is none.",
        "Square 2 of map 4 shows an item that nobody can take, as its massType is not Item.",
        "Square 2 of map 4 has a story, but its gimmick is not Adventure.",
        "Square 3 of map 4 has the number 4.",
        "No way leads from the player's start to enemy group 1 of map 4."}));
}
