#include "master/quest/QuestStage.h"

namespace ziz::Master {

std::vector<StageEnemyRecord const*> StageRecord::GetStageEnemies() const
{
    return eventId != 0 ? EventStageEnemyMaster::GetByStageEnemyId(stageEnemyId)
                        : QuestStageEnemyMaster::GetByStageEnemyId(stageEnemyId);
}

std::vector<StageDropRecord const*> StageRecord::GetStageDrops() const
{
    return QuestStageDropMaster::GetByStageDropId(stageDropId);
}

std::vector<StageRewardRecord const*> StageRecord::GetStageRewards() const
{
    return eventId != 0 ? EventQuestStageRewardMaster::GetByStageRewardId(stageRewardId)
                        : QuestStageRewardMaster::GetByStageRewardId(stageRewardId);
}

std::array<QuestAchivementRecord const*, 3> StageRecord::Achievements() const
{
    return {QuestAchivementMaster::GetById(evaluationConditionId_1), QuestAchivementMaster::GetById(evaluationConditionId_2),
            QuestAchivementMaster::GetById(evaluationConditionId_3)};
}

void QuestStageMaster::Prepare(std::vector<Record>& stages)
{
    for (auto& stage : stages)
        stage.isStory = stage.storyId1 = stage.battleStageId = 0;
}

void EventQuestStageMaster::Prepare(std::vector<Record>& stages)
{
    for (auto& stage : stages)
        stage.chapterId = stage.warPotential = stage.stageRewardNum = 0;
}

EventQuestStageMaster::Record const* EventQuestStageMaster::GeByStageNumber(int eventId, int difficult, int stageNumber)
{
    return First([&](Record const& stage) {
        return stage.eventId == eventId && stage.difficulty == difficult && stage.stageNumber == stageNumber;
    });
}

}
