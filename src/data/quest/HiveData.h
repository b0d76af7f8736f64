// The tower: its floors, how far the player has come, and the day on which he entered it.
#pragma once

#include "data/quest/OrganizeCondition.h"
#include "data/quest/StageBattles.h"
#include "data/user/QuestRecords.h"
#include "master/event/Hive.h"

namespace data::rt {

class HiveData
{
public:
    using Stages = Master::HiveStageMaster::Rows;

    /// How far the player is on the floors, which the server tells when the tower is opened.
    void SetUserHiveStageData(Records<UserHiveStage> stages) { userHiveStageList = std::move(stages); }

    /// Null for a tower that he has not played.
    std::shared_ptr<UserHive> GetUserHive(int hiveId) const;
    bool IsHiveStageClear(int stageId) const;

    static Stages GetStageMasterList(int hiveId) { return Master::HiveStageMaster::Where(&Master::HiveStageRecord::hiveId, hiveId); }
    static std::vector<ItemContainer> RewardsOf(Master::HiveStageRecord const& stage);
    static std::vector<ItemContainer> DropsOf(Master::HiveStageRecord const& stage);
    /// The enemies of a floor's battle.
    static std::vector<Master::BattleEnemyRecord const*> BattleEnemiesOf(Master::HiveStageRecord const& stage);
    static OrganizeConditions ConditionsOf(Master::HiveStageRecord const& stage);
    static std::string GetHiveStageText(int stageNumber) { return fmt::format("第{}層", stageNumber); }

    /// The floor that the player has reached; the first one of a tower that he has not played.
    int ReachedFloor(int hiveId) const;
    /// Today's, for floors that he has not cleared; none where he may try as often as he likes.
    std::optional<int> TriesLeft(int hiveId) const;
    static std::optional<int> TriesLeft(int hiveId, int tried);
    /// Within its dates. It may still be closed on this day of the week.
    static bool IsHeld(Master::HiveRecord const& tower);

    /// The stage of the main quest that opens the towers; 0 for none.
    static int OpeningStage();
    static bool IsUnlockHive();

    /// Of the game day; Sunday is 0.
    static int GetHeldDayOfWeek();
    static bool IsOpenToday(int hiveId);
    /// Who entered the tower on another day has to leave it.
    bool IsHeldHive() const { return currentDayOfWeek == GetHeldDayOfWeek(); }
    int currentDayOfWeek = 0;

    bool isReturnBattle = false;  ///< the quest screen is to open the tower

private:
    Records<UserHiveStage> userHiveStageList;
};

}
