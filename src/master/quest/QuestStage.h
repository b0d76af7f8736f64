// The stages of the main quest and of events.
#pragma once

#include "master/Period.h"
#include "master/quest/QuestCondition.h"
#include "master/quest/StageSets.h"

namespace ziz {

/// What must be cleared before a stage opens: nothing, a stage, a chapter, or a stage with all its stars.
ENUM(QuestStageCondition, None, Stage, Chapter, Evaluation3)

}

namespace ziz::Master {

struct StageRecord
{
    int id = 0;
    int eventId = 0;  ///< 0: a stage of the main quest
    int chapterId = 0;
    int stageNumber = 0;
    int difficulty = 0;
    int simulationId = 0;  ///< the map; 0: none
    std::string subtitle;
    std::string description;
    int stamina = 0;
    int warPotential = 0;
    int victoryConditions = 0;
    int loseConditions = 0;
    int organizeConditionId = 0;
    int evaluationConditionId_1 = 0, evaluationConditionValue_1 = 0;
    int evaluationConditionId_2 = 0, evaluationConditionValue_2 = 0;
    int evaluationConditionId_3 = 0, evaluationConditionValue_3 = 0;
    int stageEnemyId = 0;
    int stageDropId = 0;
    int stageRewardId = 0;
    int stageRewardNum = 0;
    int storyId = 0;
    QuestStageCondition conditionType1{};
    int conditionParam1 = 0;
    QuestStageCondition conditionType2{};
    int conditionParam2 = 0;
    QuestStageCondition conditionType3{};
    int conditionParam3 = 0;
    int sortieGroupLimit = 0;
    int isStory = 0;
    int storyId1 = 0;
    int battleStageId = 0;

    std::vector<StageEnemyRecord const*> GetStageEnemies() const;
    std::vector<StageDropRecord const*> GetStageDrops() const;
    std::vector<StageRewardRecord const*> GetStageRewards() const;

    QuestVictoryConditionRecord const& VictoryCondition() const { return QuestVictoryConditionMaster::OfStage(victoryConditions); }
    QuestLoseConditionRecord const& LoseCondition() const { return QuestLoseConditionMaster::OfStage(loseConditions); }

    /// What earns the three stars; null counts as reached.
    std::array<QuestAchivementRecord const*, 3> Achievements() const;

    FIELDS(StageRecord, id, eventId, chapterId, stageNumber, difficulty, simulationId, subtitle, description, stamina,
           warPotential, victoryConditions, loseConditions, organizeConditionId, evaluationConditionId_1,
           evaluationConditionValue_1, evaluationConditionId_2, evaluationConditionValue_2, evaluationConditionId_3,
           evaluationConditionValue_3, stageEnemyId, stageDropId, stageRewardId, stageRewardNum, storyId,
           conditionType1, conditionParam1, conditionType2, conditionParam2, conditionType3, conditionParam3,
           sortieGroupLimit, isStory, storyId1, battleStageId)
};

class QuestStageMaster : public Table<QuestStageMaster, int, StageRecord>
{
public:
    static constexpr std::string_view FileName = "QuestStageData";

    static Rows GetByEventId(int eventId) { return Where(&Record::eventId, eventId); }

    /// Clears what only stages of events have.
    static void Prepare(std::vector<Record>& stages);
};

class QuestStageEnemyMaster : public StageEnemyTable<QuestStageEnemyMaster>
{
public:
    static constexpr std::string_view FileName = "QuestStageEnemyData";
};

class QuestStageDropMaster : public StageDropTable<QuestStageDropMaster>
{
public:
    static constexpr std::string_view FileName = "QuestStageDropData";
};

class QuestStageRewardMaster : public StageRewardTable<QuestStageRewardMaster>
{
public:
    static constexpr std::string_view FileName = "QuestStageRewardData";
};

class QuestStageOrganizeConditionMaster : public OrganizeConditionTable<QuestStageOrganizeConditionMaster>
{
public:
    static constexpr std::string_view FileName = "QuestStageOrganizeConditionData";
};

/// The stages of an event stand in the order of play.
class EventQuestStageMaster : public Table<EventQuestStageMaster, int, StageRecord>
{
public:
    static constexpr std::string_view FileName = "EventQuestStageData";

    static Rows GetByEventId(int eventId) { return Where(&Record::eventId, eventId); }
    static Record const* GetBybattleStageId(int battleStageId) { return First(&Record::battleStageId, battleStageId); }
    static Record const* GeByStageNumber(int eventId, int difficult, int stageNumber);

    /// Clears what only stages of the main quest have.
    static void Prepare(std::vector<Record>& stages);
};

class EventStageEnemyMaster : public StageEnemyTable<EventStageEnemyMaster>
{
public:
    static constexpr std::string_view FileName = "EventStageEnemyData";
};

class EventQuestStageRewardMaster : public StageRewardTable<EventQuestStageRewardMaster>
{
public:
    static constexpr std::string_view FileName = "EventQuestStageRewardData";
};

/// A chapter of the main quest. The names are those of pictures.
struct QuestChapterRecord : Period
{
    int id = 0;
    int eventId = 0;
    int chapterNumber = 0;
    std::string title;
    std::string description;
    std::string banner;
    std::string chapterNumberImage;
    std::string chapterTitleImage;
    std::string stageBg;
    bool enable = false;

    FIELDS(QuestChapterRecord, id, eventId, chapterNumber, title, description, banner, chapterNumberImage,
           chapterTitleImage, stageBg, enable, startDate, endDate)
};

class QuestChapterMaster : public Table<QuestChapterMaster, int, QuestChapterRecord>
{
public:
    static constexpr std::string_view FileName = "QuestChapterData";

    static Rows GetByEventId(int eventId) { return Where(&Record::eventId, eventId); }
};

}
