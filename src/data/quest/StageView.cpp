#include "data/quest/StageView.h"

#include "data/quest/QuestCourse.h"
#include "data/user/UserData.h"

namespace data::rt {

bool IsOpenedBy(QuestStageCondition condition, int param)
{
    auto const& user = *UserData::Instance();
    return IsOpenedBy(condition, param, user.userQuestStageData, user.userQuestChapterData);
}

bool IsOpenedBy(QuestStageCondition condition, int param, UserQuestStageData const& stages, UserQuestChapterData const& chapters)
{
    auto const stage = stages.Get(param);
    switch (condition)
    {
    case QuestStageCondition::Stage:
        return stage && stage->cleared;
    case QuestStageCondition::Chapter:
    {
        auto const chapter = chapters.Get(param);
        return chapter && chapter->cleared;
    }
    case QuestStageCondition::Evaluation3:
        return stage && stage->cleared && stage->evaluation1 && stage->evaluation2 && stage->evaluation3;
    default:
        return true;
    }
}

bool MainStageKind::IsOpen(Master::Record const& stage)
{
    return IsOpen(stage, [](QuestStageCondition condition, int param) { return IsOpenedBy(condition, param); });
}

std::vector<int> EventStageKind::BattleStageIds(Master::Record const& stage)
{
    if (!HasMap(QuestType::Event, stage.id) && stage.battleStageId != 0)
        return {stage.battleStageId};
    return ziz::Master::BattlesOnMap(stage.simulationId);
}

bool EventStageKind::IsOpen(Master::Record const& stage)
{
    return IsOpen(stage, UserData::Instance()->userEventQuestData);
}

/// The first one, those that were played before, and what follows a cleared one.
bool EventStageKind::IsOpen(Master::Record const& stage, UserEventQuestData const& played)
{
    auto const event = played.Get(stage.eventId);
    auto const progressOf = [&](int stageId) -> UserEventQuestStageProgress const* {
        if (!event)
            return nullptr;
        auto found = std::ranges::find(event->userQuestProgress, stageId, &UserEventQuestStageProgress::stageId);
        return found == event->userQuestProgress.end() ? nullptr : &*found;
    };

    auto const* target = stage.difficulty == int(Difficulty::Hard) ? Master::GeByStageNumber(stage.eventId, stage.difficulty, stage.stageNumber) : &stage;
    if (target && progressOf(target->id))
        return true;
    if (auto const* before = progressOf(stage.conditionParam1); before && before->isCleared)
        return true;

    auto stages = Master::GetByEventId(stage.eventId);
    std::erase_if(stages, [](auto const* each) { return each->difficulty != int(Difficulty::Normal); });
    auto const first = std::ranges::min_element(stages, {}, &Master::Record::stageNumber);
    return target && first != stages.end() && (*first)->id == target->id;
}

}
