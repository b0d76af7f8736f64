// How the last battle ended, for the screens that show it. The values "before" are those from before the rewards were merged.
#pragma once

#include "data/quest/ResultStatus.h"
#include "data/runtime/ItemContainer.h"
#include "data/user/GachaRecords.h"
#include "data/user/SocialRecords.h"
#include "master/battle/BattleStage.h"

namespace ziz::Battle { struct DamageReport; }

namespace data::rt {

struct CharacterLevelExpRecord
{
    int64_t userCharacterId = 0;
    int Level = 0;
    int Exp = 0;
};

struct BattleResultData
{
    ResultStatus status = ResultStatus::Retreat;
    int battleStageId = 0;
    int sortieGroupId = 0;
    int enemyId = 0;  ///< the group that was met on the map; 0 for none
    int simulationId = 0;
    bool IsFinalBattle = false;
    bool wasStageCleared = false;  ///< before this battle

    int PlayerLevelBefore = 0, PlayerExpBefore = 0;
    std::vector<CharacterLevelExpRecord> LevelExpBeforeList;  ///< of the player's own pilots who fought
    int PlayerExperiencePoints = 0;
    int ExperiencePoints = 0;  ///< for each pilot
    int Money = 0;
    std::vector<std::pair<int, int>> EventPoints;                   ///< amounts by kind of point
    std::vector<std::pair<int, bool>> BattleAchievementGoalResult;  ///< the battle's goals, and whether they were reached

    std::vector<ItemContainer> obtainItems;
    Records<UserGachaResultItem> obtainCharacters;      ///< new units
    std::map<int, int> characterFragments;              ///< what he had of the pilots' fragments, if pilots came as items
    std::shared_ptr<Battle::DamageReport const> damageReport;

    std::shared_ptr<UserFollow> FollowUser;  ///< who lent a unit; null for none

    /// Null if there was no battle.
    Master::BattleStageRecord const* BattleStage() const { return Master::BattleStageMaster::GetById(battleStageId); }
    void Clear() { *this = {}; }
};

}
