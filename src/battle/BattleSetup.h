// The battle that is to be fought: where, by whom, and for what.
#pragma once

#include "battle/flow/BattleModes.h"
#include "master/battle/Encounter.h"

namespace ziz::Battle {

/// An item that comes to light during the battle. The server has granted it before.
struct BattleDrop
{
    int itemId = 0;
    Rarity rarity = Rarity::N;
};

struct BattleSetup
{
    Master::BattleStageRecord stage;
    Master::BattleSpawnerMaster::Rows spawners;
    Master::BattleAdvMaster::Rows stories;
    Master::BattleEnemyRecord const* onlyEnemy = nullptr;  ///< in trials: every spawner sends him, also if no encounter has him yet
    std::vector<BattleDrop> drops;
    /// Four places, the empty ones left out.
    std::vector<UnitStats> squad;

    QuestType questType{};
    bool isFinalBattle = false;
    bool isStageCleared = false;
    bool isIntroBattle = false;
    Master::DefenseBattleRecord const* defense = nullptr;
    Master::BossrushRecord const* bossrush = nullptr;
    int bossrushLevel = 0;

    bool isAutoMove = false;
    bool isAutoSkill = false;
    bool isQuickPlay = false;
    bool isForceStoryPlay = false;  ///< stories play on stages already cleared, too
    bool areEffectsOff = false;     ///< all but those that the player needs to see

    bool IsMockBattle() const { return questType == QuestType::Mock; }

    /// The stage with its encounters and stories, and nobody to fight there yet. Fails if there is no such stage.
    static BattleSetup OfStage(int stageId);
    /// The battle of the running quest, with the squad that is out and the player's options.
    static BattleSetup OfRunningQuest();
    /// In a defence battle the gate takes one place.
    void SetSquad(std::vector<UnitStats> units);

    /// Rows of BattleEnemyMaster, and how many of each may come in all battle, in the order of the spawners.
    std::vector<std::pair<int, int>> EnemyCounts() const;
};

/// Who fights the first battle of a new player, who has no units yet.
std::vector<UnitStats> IntroSquad();

}
