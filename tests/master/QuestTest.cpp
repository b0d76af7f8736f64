#include "master/quest/MaterialQuest.h"
#include "master/quest/QuestStage.h"
#include "master/quest/Vuveror.h"

#include <gtest/gtest.h>

using namespace ziz;
using namespace ziz::Master;

TEST(QuestStage, FindsItsSetsAndConditions)
{
    QuestStageMaster stages;
    QuestStageEnemyMaster enemies;
    QuestVictoryConditionMaster victories;
    QuestLoseConditionMaster defeats;
    QuestAchivementMaster achievements;
    EventQuestStageMaster eventStages;
    EventStageEnemyMaster eventEnemies;
    StageRecord const stage{.id = 1, .chapterId = 3, .loseConditions = 9, .evaluationConditionId_2 = 5, .stageEnemyId = 4,
                            .battleStageId = 8};
    auto eventStage = stage;
    eventStage.eventId = 2;
    stages.SetRecords({stage});
    eventStages.SetRecords({eventStage});
    enemies.SetRecords({{.id = 1, .stageEnemyId = 4, .enemyId = 10}});
    eventEnemies.SetRecords({{.id = 1, .stageEnemyId = 4, .enemyId = 20}});
    victories.SetRecords({{.id = 7, .title = "first"}, {.id = 1, .title = "second"}});
    achievements.SetRecords({{.id = 5}});

    auto const& main = *QuestStageMaster::GetById(1);
    auto const& event = *EventQuestStageMaster::GetById(1);
    EXPECT_EQ(main.GetStageEnemies()[0]->enemyId, 10);
    EXPECT_EQ(event.GetStageEnemies()[0]->enemyId, 20);
    EXPECT_EQ(main.VictoryCondition().title, "first");
    EXPECT_EQ(main.LoseCondition().title, "");
    EXPECT_EQ(main.Achievements()[0], nullptr);
    EXPECT_EQ(main.Achievements()[1]->id, 5);

    EXPECT_EQ(std::pair(main.chapterId, main.battleStageId), std::pair(3, 0));
    EXPECT_EQ(std::pair(event.chapterId, event.battleStageId), std::pair(0, 8));
    EXPECT_EQ(EventQuestStageMaster::GeByStageNumber(2, 1, 1), nullptr);
}

TEST(MaterialQuest, ListsItsEasiestStagesFirst)
{
    MaterialQuestStageMaster stages;
    stages.SetRecords({{.id = 1, .materialQuestId = 5, .difficulty = 3}, {.id = 2, .materialQuestId = 5, .difficulty = 1},
                       {.id = 3, .materialQuestId = 6, .difficulty = 1}, {.id = 4, .materialQuestId = 5, .difficulty = 1}});

    std::vector<int> ids;
    for (auto const* stage : MaterialQuestStageMaster::GetByQuestId(5))
        ids.push_back(stage->id);
    EXPECT_EQ(ids, (std::vector{2, 4, 1}));
}

TEST(Vuveror, RefusesSmallAndNamedDevices)
{
    RavozudUupportMaster support;
    support.SetRecords({{.id = 1, .memorySize = 3000}, {.id = 2, .ignore = "Tab-10"}});

    EXPECT_TRUE(RavozudUupportMaster::IsSupported("Maker Phone", 3000));
    EXPECT_FALSE(RavozudUupportMaster::IsSupported("Maker Phone", 2999));
    EXPECT_FALSE(RavozudUupportMaster::IsSupported("Maker TAB-10 Plus", 8000));
}
