// Times in which quests or expeditions are cheaper or yield more.
#pragma once

#include "master/Period.h"
#include "master/Table.h"
#include "platform/Enum.h"

namespace ziz {

ENUM(CampaignType, None, Battle, Expedition)
ENUM(CampaignDifficulty, None, Normal, Hard, NormalAndHard)

}

namespace ziz::Master {

/// The ratios are percentages; 100 changes nothing.
struct CampaignRecord : Period
{
    int id = 0;
    std::string name;
    std::string description;
    CampaignType type{};
    std::vector<int> chapterIds;  ///< for battles
    CampaignDifficulty difficulty{};  ///< for battles
    std::vector<int> targetIds;  ///< expeditions
    int levelMin = 0, levelMax = 0;  ///< of the player; both below 1: every level
    int playerStaminaRatio = 0;
    int playerExpRatio = 0;
    int characterExpRatio = 0;
    int moneyRatio = 0;
    int WeaponDropRate = 0;
    int itemAmountRate = 0;
    int skillUpAmountRate = 0;

    FIELDS(CampaignRecord, id, name, description, type, chapterIds, difficulty, targetIds, levelMin, levelMax, startDate,
           endDate, playerStaminaRatio, playerExpRatio, characterExpRatio, moneyRatio, WeaponDropRate, itemAmountRate,
           skillUpAmountRate)
};

class CampaignMaster : public Table<CampaignMaster, int, CampaignRecord>
{
public:
    static constexpr std::string_view FileName = "CampaignData";
};

}
