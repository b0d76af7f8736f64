// The quests that are entered with tickets.
#pragma once

#include "master/Period.h"
#include "master/quest/StageSets.h"

namespace ziz::Master {

class TicketQuestStageEnemyMaster : public StageEnemyTable<TicketQuestStageEnemyMaster>
{
public:
    static constexpr std::string_view FileName = "TicketQuestStageEnemyData";
};

class TicketQuestStageDropMaster : public StageDropTable<TicketQuestStageDropMaster>
{
public:
    static constexpr std::string_view FileName = "TicketQuestStageDropData";
};

class TicketQuestStageRewardMaster : public StageRewardTable<TicketQuestStageRewardMaster>
{
public:
    static constexpr std::string_view FileName = "TicketQuestStageRewardData";
};

class TicketQuestStageOrganizeConditionMaster : public OrganizeConditionTable<TicketQuestStageOrganizeConditionMaster>
{
public:
    static constexpr std::string_view FileName = "TicketQuestStageOrganizeConditionData";
};

struct TicketQuestRecord : Period
{
    int id = 0;
    std::string title;
    std::string description;
    std::string bannerPath;
    int ticketId = 0;
    bool enable = false;

    FIELDS(TicketQuestRecord, id, title, description, bannerPath, ticketId, enable, startDate, endDate)
};

class TicketQuestMaster : public Table<TicketQuestMaster, int, TicketQuestRecord>
{
public:
    static constexpr std::string_view FileName = "TicketQuestData";
};

struct TicketQuestStageRecord
{
    int id = 0;
    int ticketQuestId = 0;
    int difficulty = 0;
    std::string subTitle;
    std::string description;
    int ticketId = 0;
    int ticketQuantity = 0;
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
    int battleStageId = 0;

    auto GetStageEnemies() const { return TicketQuestStageEnemyMaster::GetByStageEnemyId(stageEnemyId); }
    auto GetStageDrops() const { return TicketQuestStageDropMaster::GetByStageDropId(stageDropId); }
    auto GetStageRewards() const { return TicketQuestStageRewardMaster::GetByStageRewardId(stageRewardId); }

    FIELDS(TicketQuestStageRecord, id, ticketQuestId, difficulty, subTitle, description, ticketId, ticketQuantity,
           stamina, warPotential, victoryConditions, loseConditions, organizeConditionId, evaluationConditionId_1,
           evaluationConditionValue_1, evaluationConditionId_2, evaluationConditionValue_2, evaluationConditionId_3,
           evaluationConditionValue_3, stageEnemyId, stageDropId, stageRewardId, stageRewardNum, storyId,
           battleStageId)
};

class TicketQuestStageMaster : public Table<TicketQuestStageMaster, int, TicketQuestStageRecord>
{
public:
    static constexpr std::string_view FileName = "TicketQuestStageData";

    static Record const* GetByBattleStageId(int battleStageId) { return First(&Record::battleStageId, battleStageId); }

    /// The easiest first.
    static Rows GetByTicketQuestId(int ticketQuestId);
};

}
