// The battle that is about to be fought, or is being fought: its stage, whom it brings, and what it will drop.
#pragma once

#include "data/runtime/ItemContainer.h"
#include "master/battle/BattleStage.h"
#include "master/battle/Encounter.h"
#include "master/battle/Enemy.h"

namespace data::rt {

/// An enemy of the encounter at its level.
struct BattleEnemy
{
    Master::BattleEnemyRecord const& row;
    Master::EnemyRecord const& master;

    /// AtLevel(&Record::hpMin, &Record::hpMax)
    int AtLevel(int Master::EnemyRecord::*min, int Master::EnemyRecord::*max) const { return master.AtLevel(row.enemyLevel, master.*min, master.*max); }
};

/// A story that may interrupt the battle.
struct BattleAdv
{
    Master::BattleAdvRecord const& master;
    bool isPlayed = false;
};

class BattleData
{
public:
    int QuestId = 0;        ///< the quest's stage; 0 for one of the tutorial and one for practice
    int SortieGroupId = 0;  ///< the squad that fights, 1 or 2
    int EnemyId = 0;        ///< the group that it met on the map; 0 for none
    bool isFinalBattle = false;
    std::vector<std::pair<int, int>> BuffDebuffList;  ///< what the map gives both sides, in percent

    /// Null before the first battle.
    Master::BattleStageRecord const* stage = nullptr;
    std::vector<BattleEnemy> Enemies;
    Master::BattleSpawnerMaster::Rows Spawners;
    std::vector<BattleAdv> advConditions;
    Master::BattleDropMaster::Rows Drops;  ///< drawn by the server; the battle shows them in this order

    /// False, and an empty battle, if there is no such stage.
    bool Set(int questId, int sortieGroupId, int stageId, int enemyId = 0, std::vector<std::pair<int, int>> buffDebuff = {});
    bool SetTutorial(int sortieGroupId, int stageId) { return SetOutsideQuests(QuestType::Tutorial, sortieGroupId, stageId); }
    bool SetMock(int sortieGroupId, int stageId) { return SetOutsideQuests(QuestType::Mock, sortieGroupId, stageId); }
    void Clear() { *this = BattleData(); }

    int StageId() const { return stage ? stage->id : 0; }
    /// What the stage gives besides its drops.
    std::vector<ItemContainer> rewardItems() const;
    /// Whether the story that must come before has played.
    bool isEnable(BattleAdv const& story) const;

private:
    bool SetOutsideQuests(QuestType type, int sortieGroupId, int stageId);
};

}
