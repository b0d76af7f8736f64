// The boss rushes that are open now, with their quests and the player's scores.
#pragma once

#include "data/quest/OrganizeCondition.h"
#include "data/quest/StageBattles.h"
#include "data/user/BossRushRecords.h"
#include "master/event/BossRush.h"

namespace data::rt {

struct BossRushQuestData
{
    Master::BossrushQuestRecord const& master;

    int Level = 0;  ///< chosen for the next battle
    int Score = 0;  ///< of the battle just fought
    int Bonus = 0;  ///< 0 unless it was won
    std::shared_ptr<UserBossrushQuest> UserQuest;            ///< null until the server has told of it, like the next
    std::shared_ptr<UserBossrushQuestSetting> UserSetting;

    int id() const { return master.id; }
    std::vector<Master::BattleEnemyRecord const*> GetStageBattleEnemies() const { return BattleEnemiesOf({master.battleStageId}); }
    auto OrganizeConditions() const { return Master::BossrushStageOrganizeConditionMaster::GetByConditionId(master.organizeConditionId); }
};

struct BossRushData
{
    explicit BossRushData(Master::BossrushRecord const& master);

    Master::BossrushRecord const& master;
    std::vector<std::shared_ptr<BossRushQuestData>> quests;  ///< the most important first
    std::shared_ptr<UserBossrush> total;                     ///< null until the server has told of it

    /// Open, and the player has done what it asks.
    bool IsBossRushActive() const;
};

class BossRushGroupData
{
public:
    /// Forgets what the server told of the scores.
    void Reload();

    std::vector<std::shared_ptr<BossRushData>> bossRushes;

    /// Null if there is none, like the next.
    std::shared_ptr<BossRushData> GetBossRushData(int bossRushId) const;
    std::shared_ptr<BossRushQuestData> GetBossRushQuestData(int bossRushQuestId) const;
};

}
