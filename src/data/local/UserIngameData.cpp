#include "data/local/UserIngameData.h"

namespace ziz::LocalData {

void UserIngameData::StartQuest(QuestType type, int stageId, int64_t userQuestId)
{
    questType = lastQuestType = type;
    questStageId = lastQuestStageId = stageId;
    simulationId = 0;
    userQuestStageId = userQuestId;
    if (type != QuestType::Event)
        lastEventId = 0;
}

void UserIngameData::EndQuest()
{
    questType = QuestType::None;
    questStageId = simulationId = 0;
    isQuestEndCall = isHiveEndCall = isSuspendBattle = false;
}

void UserIngameData::StartBattle(int64_t userBattleId, int stageId, bool isFinal, int playerGroup, int enemyGroup, std::vector<int> drops)
{
    userStageId = userBattleId;
    battleStageId = stageId;
    finalBattle = isFinal;
    playerGroupNum = playerGroup;
    enemyGroupInfoNumber = enemyGroup;
    dropIds = std::move(drops);
}

void UserIngameData::EndBattle()
{
    userStageId = 0;
    battleStageId = playerGroupNum = enemyGroupInfoNumber = skipSimulation = lastEventId = 0;
    dropIds.clear();
}

void UserIngameData::SetAchievements(bool first, bool second, bool third, bool cleared)
{
    achievement1 = first;
    achievement2 = second;
    achievement3 = third;
    isCleared = cleared;
}

void UserIngameData::SetFollowUseCount(int count, bool isQuestEnd)
{
    if (count < 1)
        followUseCount = 0;
    else if (isQuestEnd)
        followUseCount = count;
    else if (count != followUseCount)
        followUseCount = count - 1;
}

void UserIngameData::FlushInterruptedData()
{
    questType = QuestType::None;
    questStageId = simulationId = skipSimulation = playerGroupNum = battleStageId = hiveUserStageId = 0;
    finalBattle = false;
    SetAchievements(false, false, false, false);
}

}
