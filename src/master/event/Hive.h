// The tower: floors that are open on some days of the week.
#pragma once

#include "master/Period.h"
#include "master/quest/QuestCondition.h"
#include "master/quest/StageSets.h"

namespace ziz::Master {

struct HiveRecord : Period
{
    int id = 0;
    std::string title;
    std::string description;
    std::string bannerPath;
    int priority = 0;  ///< the highest comes first
    int limit = 0;     ///< plays; 0: any number

    FIELDS(HiveRecord, id, title, description, bannerPath, startDate, endDate, priority, limit)
};

class HiveMaster : public Table<HiveMaster, int, HiveRecord>
{
public:
    static constexpr std::string_view FileName = "HiveData";
};

struct HiveScheduleRecord
{
    int id = 0;
    bool sunday = false, monday = false, tuesday = false, wednesday = false, thursday = false, friday = false, saturday = false;

    /// `weekday` is that of the game day; Sunday is 0.
    bool IsOpen(int weekday) const
    {
        bool const days[] = {sunday, monday, tuesday, wednesday, thursday, friday, saturday};
        return weekday < 0 || weekday > 6 || days[weekday];
    }

    FIELDS(HiveScheduleRecord, id, sunday, monday, tuesday, wednesday, thursday, friday, saturday)
};

class HiveScheduleMaster : public Table<HiveScheduleMaster, int, HiveScheduleRecord>
{
public:
    static constexpr std::string_view FileName = "HiveScheduleData";
};

struct HiveStageRecord
{
    int id = 0;
    int hiveId = 0;
    int stageNumber = 0;
    std::string subTitle;
    int battleId = 0;
    int conditionType = 0;
    int conditionParam = 0;  ///< on floor 1 of tower 4: the quest stage that opens the towers
    std::string startDate;
    int victoryConditions = 0;
    int loseConditions = 0;
    int stamina = 0;
    int organizeConditionId = 0;
    int stageEnemyId = 0;
    int stageRewardId = 0;
    int stageDropId = 0;

    DateTime StartDate() const { return Utility::DateTimeParse(startDate); }
    std::string const& VictoryConditionText() const { return QuestVictoryConditionMaster::OfStage(victoryConditions).title; }
    std::string const& LoseConditionText() const { return QuestLoseConditionMaster::OfStage(loseConditions).title; }

    FIELDS(HiveStageRecord, id, hiveId, stageNumber, subTitle, battleId, conditionType, conditionParam, startDate, victoryConditions,
           loseConditions, stamina, organizeConditionId, stageEnemyId, stageRewardId, stageDropId)
};

class HiveStageMaster : public Table<HiveStageMaster, int, HiveStageRecord>
{
public:
    static constexpr std::string_view FileName = "HiveStageData";
};

class HiveStageDropMaster : public StageDropTable<HiveStageDropMaster>
{
public:
    static constexpr std::string_view FileName = "HiveStageDropData";
};

class HiveStageEnemyMaster : public StageEnemyTable<HiveStageEnemyMaster>
{
public:
    static constexpr std::string_view FileName = "HiveStageEnemyData";
};

class HiveStageOrganizeConditionMaster : public OrganizeConditionTable<HiveStageOrganizeConditionMaster>
{
public:
    static constexpr std::string_view FileName = "HiveStageOrganizeConditionData";
};

class HiveStageRewardMaster : public StageRewardTable<HiveStageRewardMaster>
{
public:
    static constexpr std::string_view FileName = "HiveStageRewardData";
};

}
