// Errands on which pilots are away for a while.
#pragma once

#include "master/quest/StageSets.h"

namespace ziz {

ENUM(ExpeditionType, Permanent, Limited, Emergency)
ENUM(ExpeditionKind, Extermination, Defense, Development, Escort, Collection = 10000, Transport)

}

namespace ziz::Master {

struct ExpeditionRecord
{
    int id = 0;
    std::string title;
    ExpeditionType expeditionType{};
    ExpeditionKind expeditionKind{};
    int requireLevel = 0;
    int stamina = 0;
    int time = 0;       ///< minutes
    int rewardExp = 0;  ///< for each pilot
    int rewardId = 0;
    int rewardLotterySlot = 0;
    int questId = 0;    ///< the stage whose clearing opens it; 0: none
    int conditionId = 0;

    FIELDS(ExpeditionRecord, id, title, expeditionType, expeditionKind, requireLevel, stamina, time, rewardExp, rewardId,
           rewardLotterySlot, questId, conditionId)
};

class ExpeditionMaster : public Table<ExpeditionMaster, int, ExpeditionRecord>
{
public:
    static constexpr std::string_view FileName = "ExpeditionData";
};

struct ExpeditionRewardRecord
{
    int id = 0;
    int rewardId = 0;
    bool fixedReward = false;  ///< else drawn by weight
    ItemContainerType itemType{};
    int itemId = 0;
    int amount = 0;
    int weight = 0;

    FIELDS(ExpeditionRewardRecord, id, rewardId, fixedReward, itemType, itemId, amount, weight)
};

class ExpeditionRewardMaster : public Table<ExpeditionRewardMaster, int, ExpeditionRewardRecord>
{
public:
    static constexpr std::string_view FileName = "ExpeditionRewardData";
    static Rows GetByRewardId(int rewardId) { return Where(&Record::rewardId, rewardId); }
};

class ExpeditionConditionMaster : public OrganizeConditionTable<ExpeditionConditionMaster>
{
public:
    static constexpr std::string_view FileName = "ExpeditionConditionData";
};

}
