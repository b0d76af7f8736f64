// Battles against bosses one after the other, for points.
#pragma once

#include "master/Period.h"
#include "master/quest/QuestCondition.h"
#include "master/quest/QuestStage.h"

namespace ziz::Master {

struct BossrushEnemyScoreRecord
{
    int id = 0;
    int enemyId = 0;
    int scorePoint = 0;  ///< before the percentage of the level

    FIELDS(BossrushEnemyScoreRecord, id, enemyId, scorePoint)
};

class BossrushEnemyScoreMaster : public Table<BossrushEnemyScoreMaster, int, BossrushEnemyScoreRecord>
{
public:
    static constexpr std::string_view FileName = "BossrushEnemyScoreData";
    static Record const* GetByEnemyId(int enemyId) { return First(&Record::enemyId, enemyId); }
};

struct BossrushScoreRewardRecord
{
    int id = 0;
    int bossrushId = 0;
    int score = 0;  ///< in all, that earns it
    ItemContainerType itemType{};
    int itemId = 0;
    int amount = 0;

    FIELDS(BossrushScoreRewardRecord, id, bossrushId, score, itemType, itemId, amount)
};

class BossrushScoreRewardMaster : public Table<BossrushScoreRewardMaster, int, BossrushScoreRewardRecord>
{
public:
    static constexpr std::string_view FileName = "BossrushScoreRewardData";
    static Rows GetByBossRushId(int bossrushId) { return Where(&Record::bossrushId, bossrushId); }
};

class BossrushStageEnemyMaster : public StageEnemyTable<BossrushStageEnemyMaster>
{
public:
    static constexpr std::string_view FileName = "BossrushStageEnemyData";
};

class BossrushStageOrganizeConditionMaster : public OrganizeConditionTable<BossrushStageOrganizeConditionMaster>
{
public:
    static constexpr std::string_view FileName = "BossrushStageOrganizeConditionData";
};

struct BossrushRecord : Period
{
    int id = 0;
    int resetType = 0;  ///< 0: always open
    std::string bannerPath;
    QuestStageCondition conditionType{};
    int conditionParam = 0;
    int subScorePoint = 0;  ///< for an enemy without a score of its own
    int lv60 = 0, lv80 = 0, lv100 = 0;  ///< percentages of the score at these levels
    int priority = 0;  ///< the lowest comes first

    bool IsOpen(DateTime now) const { return resetType == 0 || (StartDate() <= now && now < EndDate()); }
    BossrushScoreRewardMaster::Rows GetScoreRewards() const { return BossrushScoreRewardMaster::GetByBossRushId(id); }

    FIELDS(BossrushRecord, id, resetType, startDate, endDate, bannerPath, conditionType, conditionParam, subScorePoint, lv60, lv80,
           lv100, priority)
};

class BossrushMaster : public Table<BossrushMaster, int, BossrushRecord>
{
public:
    static constexpr std::string_view FileName = "BossrushData";
};

struct BossrushQuestRecord
{
    int id = 0;
    int bossrushId = 0;
    int attribute = 0;  ///< its colour in lists; 0: none
    std::string title;
    int battleStageId = 0;
    int stageEnemyId = 0;
    int victoryConditions = 0;
    int loseConditions = 0;
    int organizeConditionId = 0;
    int timeLimit = 0;
    int priority = 0;  ///< the highest comes first

    auto GetStageEnemies() const { return BossrushStageEnemyMaster::GetByStageEnemyId(stageEnemyId); }
    QuestVictoryConditionRecord const& VictoryCondition() const { return QuestVictoryConditionMaster::OfStage(victoryConditions); }
    QuestLoseConditionRecord const& LoseCondition() const { return QuestLoseConditionMaster::OfStage(loseConditions); }

    FIELDS(BossrushQuestRecord, id, bossrushId, attribute, title, battleStageId, stageEnemyId, victoryConditions, loseConditions,
           organizeConditionId, timeLimit, priority)
};

class BossrushQuestMaster : public Table<BossrushQuestMaster, int, BossrushQuestRecord>
{
public:
    static constexpr std::string_view FileName = "BossrushQuestData";
    static Record const* GetByBattleStageId(int battleStageId) { return First(&Record::battleStageId, battleStageId); }
    static Rows GetByBossRushId(int bossrushId) { return Where(&Record::bossrushId, bossrushId); }
};

}
