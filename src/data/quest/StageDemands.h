// What a stage asks of the squads that go there, whatever kind of quest it belongs to.
#pragma once

#include "data/quest/CampaignData.h"
#include "data/quest/OrganizeCondition.h"
#include "master/battle/BattleStage.h"
#include "master/quest/QuestStage.h"

namespace data::rt {

struct StageDemands
{
    std::string title;
    int fuel = 0;             ///< to begin it now
    bool isPaidWithUnits = false;  ///< its battle takes what the units need at once, too; on a map each battle does
    int battleStageId = 0;    ///< its only battle, or the first
    bool hasMap = false;
    OrganizeConditions conditions;
    bool isTower = false;
    Master::DefenseBattleRecord const* gate = nullptr;  ///< what a defence battle protects, in the fourth place
};

/// Those that apply to a stage of the main quest.
Campaigns CampaignsOn(Master::StageRecord const& stage);
/// None for other quests.
Campaigns CampaignsOn(QuestType type, int stageId);

/// Only what it asks of squads, which the tables tell: the conditions and the gate.
StageDemands RulesOf(QuestType type, int stageId);
/// None if there is no such stage today.
std::optional<StageDemands> DemandsOf(QuestType type, int stageId);

}
