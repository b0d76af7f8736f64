#pragma once

#include "framework/store/LocalData.h"
#include "master/Enums.h"

namespace ziz::LocalData {

/// The quest that runs or was left in the middle, and what is still owed to the server for it. None of its operations saves it.
struct UserIngameData : Record<UserIngameData>
{
    static constexpr std::string_view FileName = "UserIngameData";

    QuestType lastQuestType{};
    int lastQuestStageId = 0;
    QuestType questType{};
    int questStageId = 0;  ///< of the master row: a stage, or the quest of a boss rush
    int simulationId = 0;  ///< its map; 0 without one, or until it is made
    std::vector<int> userSortieOrganizeNum = {0, 0};  ///< the squads of sortie groups 1 and 2
    int64_t userQuestStageId = 0;  ///< the server's number of the quest, and below that of the battle
    int64_t userStageId = 0;
    std::vector<int> dropIds;
    int battleStageId = 0;
    bool finalBattle = false;
    int playerGroupNum = 0;        ///< the sortie group that fights
    int enemyGroupInfoNumber = 0;  ///< whom it fights on the map
    bool isQuestEndCall = false;   ///< the server must yet be told that the quest is over
    bool isHiveEndCall = false;    ///< the same of a tower stage
    bool achievement1 = false, achievement2 = false, achievement3 = false;  ///< of the last battle
    bool isCleared = false;
    int followUseCount = 0;  ///< friends' units used today, by which the sortie's stamina was counted
    int skipSimulation = 0;
    int lastEventId = 0;
    int hiveUserStageId = 0;
    bool isSuspendBattle = false;  ///< the player took the quest up again
    int lastBossRushId = 0;
    int lastBossRushTotalScore = 0;

    bool IsQuestRunning() const { return (questStageId != 0 || simulationId != 0) && lastQuestStageId != 0; }

    /// The squad of sortie group 1 or 2; 0 for none.
    int SortieSquad(int group) const { return size_t(group) <= userSortieOrganizeNum.size() && group > 0 ? userSortieOrganizeNum[group - 1] : 0; }

    void StartQuest(QuestType type, int stageId, int64_t userQuestId);
    void EndQuest();
    void StartBattle(int64_t userBattleId, int stageId, bool isFinal, int playerGroup, int enemyGroup, std::vector<int> drops);
    void EndBattle();
    void SetAchievements(bool first, bool second, bool third, bool cleared);

    /// `isQuestEnd`: as the server counts now. At the start of a quest the one just used does not count yet.
    void SetFollowUseCount(int count, bool isQuestEnd);

    /// Forgets a quest that the player does not take up again.
    void FlushInterruptedData();

    FIELDS(UserIngameData, IsQuestRunning_, lastQuestType, lastQuestStageId, questType, questStageId, simulationId,
           userSortieOrganizeNum, userQuestStageId, userStageId, dropIds, battleStageId, finalBattle, playerGroupNum,
           enemyGroupInfoNumber, isQuestEndCall, isHiveEndCall, achievement1, achievement2, achievement3, isCleared,
           followUseCount, skipSimulation, lastEventId, hiveUserStageId, isSuspendBattle, lastBossRushId, lastBossRushTotalScore)

private:
    void OnSave() override { IsQuestRunning_ = IsQuestRunning(); }

    bool IsQuestRunning_ = false;  // only written, for whoever looks into the file
};

}
