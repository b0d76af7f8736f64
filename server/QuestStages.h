// What the rules of the server ask of a stage, whatever the kind of its quest.
#pragma once

#include "data/quest/CampaignData.h"
#include "master/Enums.h"
#include "master/quest/StageSets.h"
#include "server/PlayerData.h"

namespace server {

struct QuestStage
{
    QuestType type{};
    int id = 0;
    int eventId = 0;     ///< of stages of events
    int parentId = 0;    ///< its chapter, material quest or tower
    int stamina = 0;     ///< to begin it, without campaigns
    int ticketId = 0, ticketQuantity = 0;
    bool isHard = false;   ///< tries are limited by the day
    bool isOnMap = false;  ///< has several battles
    bool isStory = false;  ///< has none
    std::vector<int> battleStageIds;
    std::vector<int> bossStageIds;  ///< those of them whose victory ends the quest
    std::vector<Master::StageRewardRecord const*> rewards;
    int lotteryDraws = 1;
};

/// Refuses one that doesn't exist.
QuestStage FindStage(QuestType type, int stageId);

/// Refuses one that the player can't enter now.
void CheckOpen(PlayerData const& player, QuestStage const& stage);

/// What changes its costs and its yield for this player now.
data::rt::Campaigns CampaignsOn(PlayerData const& player, QuestStage const& stage);

/// What campaigns make of the fuel that it or one of its battles costs.
int FuelOn(PlayerData const& player, QuestStage const& stage, int usual);

/// The player has cleared it. `stars` are those of this time.
void MarkCleared(PlayerData& player, QuestStage const& stage, std::array<bool, 3> stars);

/// What the player has reached on it so far: whether it is cleared, and its stars.
struct StageProgress
{
    bool isCleared = false;
    std::array<bool, 3> stars{};
    bool HasAllStars() const { return stars[0] && stars[1] && stars[2]; }
};
StageProgress ProgressOf(PlayerData const& player, QuestStage const& stage);

}
