#include "master/Limits.h"
#include "master/References.h"
#include "master/battle/BattleStage.h"
#include "master/battle/Encounter.h"
#include "master/event/Event.h"
#include "master/mecha/RandomProperty.h"
#include "master/mecha/WeaponAttack.h"

#include <gtest/gtest.h>

using namespace ziz;
using namespace ziz::Master;

TEST(References, AreFoundWhereTheyLeadNowhere)
{
    BattleStageMaster stages;
    BattleObjectiveMaster objectives;
    BattleDropMaster drops;
    BattleSpawnerMaster spawners;
    stages.SetRecords({{.id = 1, .comment = "Drop,5,new", .background = "stage_desert", .dropTableId = 7, .objectiveId1 = 1, .objectiveId3 = 2},
                       {.id = 2, .comment = "Drop,4", .background = "stage_dessert"}});
    objectives.SetRecords({{.id = 1}});
    drops.SetRecords({{.id = 5, .dropTableId = 7, .itemType = ItemContainerType::Item, .itemId = 99},
                      {.id = 6, .dropTableId = 8, .itemType = ItemContainerType::Money, .itemId = 99}});
    spawners.SetRecords({{.id = 3, .refSpawnerIndexes = {0}}});
    TableBase const* const tables[] = {&stages, &objectives, &drops, &spawners};

    EXPECT_EQ(FindDeadReferences(tables, R"(
# A comment.
BattleStageData.objectiveId# -> BattleObjectiveData
BattleStageData.dropTableId  -> BattleDropData.dropTableId
BattleDropData.itemId        -> BattleObjectiveData if itemType Item | ID:{id} 商品ID:{itemId}
BattleSpawnerData.refSpawnerIndexes -> BattleSpawnerData
BattleDropData.dropTableId+itemType -> BattleDropData.dropTableId+itemType
BattleStageData.dropTableId+id -> BattleDropData.dropTableId+id
BattleStageData.nothing -> BattleDropData
BattleDropData.itemId -> BattleDropData if itemType Itme
BattleStageData.background -> world/stages/*.tree behind stage_
BattleStageData.comment -> BattleDropData behind Drop,
)"), (std::vector<std::string>{
        "BattleStageData 1: objectiveId3 2 is not in BattleObjectiveData.",
        "BattleDropData 5: itemId 99 is not in BattleObjectiveData.\nID:5 商品ID:99",
        "BattleStageData 1: dropTableId 7 with id 1 is not in BattleDropData.",
        "This names a table or column that is not there: BattleStageData.nothing -> BattleDropData",
        "itemType is never Itme: BattleDropData.itemId -> BattleDropData if itemType Itme",
        "BattleStageData 2: background dessert is not in world/stages/*.tree.",
        "BattleStageData 2: comment 4 is not in BattleDropData."}));
}

TEST(Limits, LetRowsShareANumberButLeaveNoneOut)
{
    WeaponAttackMaster attacks;
    attacks.SetRecords({{.id = 1, .attackId = 5, .level = 1}, {.id = 2, .attackId = 5, .level = 1}, {.id = 3, .attackId = 5, .level = 2},
                        {.id = 4, .attackId = 5, .level = 4}, {.id = 5, .attackId = 6, .level = 0}});
    TableBase const* const tables[] = {&attacks};

    EXPECT_EQ(FindBrokenLimits(tables, "WeaponAttackTableData.level climbs from 1 by attackId"),
              (std::vector<std::string>{"WeaponAttackTableData 4: level is 4, but 3 comes next for attackId 5.",
                                        "WeaponAttackTableData 5: level is 0, but 1 comes next for attackId 6."}));
}

TEST(Limits, AreToldInWordsWhereRowsBreakThem)
{
    BattleDropMaster drops;
    BattleSpawnerMaster spawners;
    RandomPropertyDictMaster entries;
    drops.SetRecords({{.id = 1, .dropTableId = 7, .itemType = ItemContainerType::Item, .amount = 0, .weight = 3},
                      {.id = 2, .dropTableId = 8, .itemType = ItemContainerType::Money, .amount = 0, .weight = 0},
                      {.id = 4, .dropTableId = 7, .itemType = ItemContainerType::Money, .amount = 5, .weight = 0}});
    spawners.SetRecords({{.id = 3, .activationProgressRate = 1.5f, .delayMin = 4, .delayMax = 2}});
    entries.SetRecords({{.ParameterId = 7, .Classification = 2}});
    EventMaster events;
    EventRecord event;
    event.id = 5;
    event.endDate = "2037-13-31 00:00";
    events.SetRecords({event});
    TableBase const* const tables[] = {&drops, &spawners, &entries, &events};

    EXPECT_EQ(FindBrokenLimits(tables, R"(
BattleDropData.amount                    is 1 or more if itemType Item | 数量が設定されていませんでした。\nID:{id} 数量:{amount}
BattleDropData.amount                    is 1 or more unless itemType Money
BattleDropData.weight                    adds up by dropTableId
BattleDropData.id                        counts from 1 by dropTableId
BattleSpawnerData.activationProgressRate is 0 to 1
BattleSpawnerData.delayMin               is at most delayMax
BattleSpawnerData.delayMin               is not delayMax
BattleSpawnerData.id                     is not id
RandomPropertyDictData.ClassificationValue is 1 to 5
*.startDate                              is a date
*.endDate                                is a date
BattleDropData.amount                    is many or more
BattleDropData.amount                    is fine
)"), (std::vector<std::string>{
        "BattleDropData 1: amount is 0, but should be 1 or more.\n数量が設定されていませんでした。\nID:1 数量:0",
        "BattleDropData 1: amount is 0, but should be 1 or more.",
        "BattleDropData: nothing can be drawn from dropTableId 8, as no weight there is above 0.",
        "BattleDropData 2: id is 2, but 1 comes next for dropTableId 8.",
        "BattleDropData 4: id is 4, but 2 comes next for dropTableId 7.",
        "BattleSpawnerData 3: activationProgressRate is 1.5, but should be 0 to 1.",
        "BattleSpawnerData 3: delayMin is 4, more than delayMax, which is 2.",
        "BattleSpawnerData 3: id is 3, the same as id.",
        "RandomPropertyDictData (7, 2): ClassificationValue is 0, but should be 1 to 5.",
        "EventData 5: endDate is 2037-13-31 00:00, but should be a date.",
        "many is no number: BattleDropData.amount                    is many or more",
        "This is no rule: BattleDropData.amount                    is fine"}));
}
