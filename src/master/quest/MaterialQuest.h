// The quests for materials, which change with the weekday.
#pragma once

#include "master/quest/StageSets.h"

namespace ziz::Master {

class MaterialQuestStageEnemyMaster : public StageEnemyTable<MaterialQuestStageEnemyMaster>
{
public:
    static constexpr std::string_view FileName = "MaterialQuestStageEnemyData";
};

class MaterialQuestStageDropMaster : public StageDropTable<MaterialQuestStageDropMaster>
{
public:
    static constexpr std::string_view FileName = "MaterialQuestStageDropData";
};

class MaterialQuestStageRewardMaster : public StageRewardTable<MaterialQuestStageRewardMaster>
{
public:
    static constexpr std::string_view FileName = "MaterialQuestStageRewardData";
};

class MaterialQuestStageOrganizeConditionMaster : public OrganizeConditionTable<MaterialQuestStageOrganizeConditionMaster>
{
public:
    static constexpr std::string_view FileName = "MaterialQuestStageOrganizeConditionData";
};

struct MaterialQuestRecord
{
    int id = 0;
    std::string title;
    std::string description;
    std::string bannerPath;
    int limit = 0;  ///< plays a day

    FIELDS(MaterialQuestRecord, id, title, description, bannerPath, limit)
};

class MaterialQuestMaster : public Table<MaterialQuestMaster, int, MaterialQuestRecord>
{
public:
    static constexpr std::string_view FileName = "MaterialQuestData";
};

/// The quests of one weekday: row 1 is Sunday. 0 is an empty slot.
struct MaterialQuestScheduleRecord
{
    int id = 0;
    int quesutId_1 = 0, quesutId_2 = 0, quesutId_3 = 0, quesutId_4 = 0;

    FIELDS(MaterialQuestScheduleRecord, id, quesutId_1, quesutId_2, quesutId_3, quesutId_4)
};

class MaterialQuestScheduleMaster : public Table<MaterialQuestScheduleMaster, int, MaterialQuestScheduleRecord>
{
public:
    static constexpr std::string_view FileName = "MaterialQuestScheduleData";
};

struct MaterialQuestStageRecord
{
    int id = 0;
    int materialQuestId = 0;
    int difficulty = 0;
    int battleId = 0;
    std::string subTitle;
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
    int storyTag = 0;

    auto GetStageEnemies() const { return MaterialQuestStageEnemyMaster::GetByStageEnemyId(stageEnemyId); }
    auto GetStageDrops() const { return MaterialQuestStageDropMaster::GetByStageDropId(stageDropId); }
    auto GetStageRewards() const { return MaterialQuestStageRewardMaster::GetByStageRewardId(stageRewardId); }

    FIELDS(MaterialQuestStageRecord, id, materialQuestId, difficulty, battleId, subTitle, description, stamina,
           warPotential, victoryConditions, loseConditions, organizeConditionId, evaluationConditionId_1,
           evaluationConditionValue_1, evaluationConditionId_2, evaluationConditionValue_2, evaluationConditionId_3,
           evaluationConditionValue_3, stageEnemyId, stageDropId, stageRewardId, stageRewardNum, storyTag)
};

class MaterialQuestStageMaster : public Table<MaterialQuestStageMaster, int, MaterialQuestStageRecord>
{
public:
    static constexpr std::string_view FileName = "MaterialQuestStageData";

    static Record const* GetByBattleId(int battleId) { return First(&Record::battleId, battleId); }

    /// The easiest first.
    static Rows GetByQuestId(int questId);
};

}
