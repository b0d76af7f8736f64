#include "scenes/quest/StageLocks.h"

#include "data/quest/QuestMainData.h"
#include "data/quest/StageNumber.h"
#include "data/runtime/RuntimeData.h"

namespace ziz {

namespace {

std::string WhatOpens(QuestStageCondition condition, int param)
{
    if (condition == QuestStageCondition::Chapter)
        return fmt::format("第{}章をクリアすると開きます。", Master::OrDefault(Master::QuestChapterMaster::GetById(param)).chapterNumber);
    auto const number = data::rt::StageWithDifficulty(Master::OrDefault(Master::QuestStageMaster::GetById(param)));
    return number + (condition == QuestStageCondition::Evaluation3 ? "で星を3つ集めると開きます。" : "をクリアすると開きます。");
}

}

std::string WhyClosed(Master::StageRecord const& stage)
{
    std::pair<QuestStageCondition, int> const conditions[] = {
        {stage.conditionType1, stage.conditionParam1}, {stage.conditionType2, stage.conditionParam2}, {stage.conditionType3, stage.conditionParam3}};
    for (auto const& [condition, param] : conditions)
        if (!data::rt::IsOpenedBy(condition, param))
            return WhatOpens(condition, param);
    return {};
}

std::string WhyNotHard(int chapterId)
{
    auto const hard = RuntimeData::Instance()->questMainData.getQuestStage(chapterId, Difficulty::Hard);
    return hard.empty() ? "この章にはハードがありません。" : WhyClosed(hard.front()->master);
}

}
