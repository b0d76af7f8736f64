#include "master/References.h"
#include "master/battle/BattleStage.h"
#include "master/battle/Encounter.h"

#include <gtest/gtest.h>

using namespace ziz;
using namespace ziz::Master;

TEST(References, AreFoundWhereTheyLeadNowhere)
{
    BattleStageMaster stages;
    BattleObjectiveMaster objectives;
    BattleDropMaster drops;
    BattleSpawnerMaster spawners;
    stages.SetRecords({{.id = 1, .dropTableId = 7, .objectiveId1 = 1, .objectiveId3 = 2}});
    objectives.SetRecords({{.id = 1}});
    drops.SetRecords({{.id = 5, .dropTableId = 7, .itemType = ItemContainerType::Item, .itemId = 99},
                      {.id = 6, .dropTableId = 8, .itemType = ItemContainerType::Money, .itemId = 99}});
    spawners.SetRecords({{.id = 3, .refSpawnerIndexes = {0}}});
    TableBase const* const tables[] = {&stages, &objectives, &drops, &spawners};

    EXPECT_EQ(FindDeadReferences(tables, R"(
# A comment.
BattleStageData.objectiveId# -> BattleObjectiveData
BattleStageData.dropTableId  -> BattleDropData.dropTableId
BattleDropData.itemId        -> BattleObjectiveData if itemType Item
BattleSpawnerData.refSpawnerIndexes -> BattleSpawnerData
BattleStageData.nothing -> BattleDropData
BattleDropData.itemId -> BattleDropData if itemType Itme
)"), (std::vector<std::string>{
        "BattleStageData 1: objectiveId3 2 is not in BattleObjectiveData.",
        "BattleDropData 5: itemId 99 is not in BattleObjectiveData.",
        "This names a table or column that is not there: BattleStageData.nothing -> BattleDropData",
        "itemType is never Itme: BattleDropData.itemId -> BattleDropData if itemType Itme"}));
}
