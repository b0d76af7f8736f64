#include "scenes/quest/NextQuest.h"

#include "data/quest/EventData.h"
#include "data/quest/LastStage.h"
#include "data/quest/QuestMainData.h"
#include "data/quest/SideQuests.h"
#include "data/quest/StageNumber.h"
#include "data/runtime/RuntimeData.h"

namespace ziz {

namespace {

using data::rt::QuestTopData;

std::string NameOf(data::rt::QuestStage const& stage)
{
    return fmt::format("{}　{}", data::rt::StageWithDifficulty(stage.master), stage.subtitle());
}

/// Hard ones only once all others are cleared.
std::optional<NextQuest> NextStage()
{
    for (auto const difficulty : {Difficulty::Normal, Difficulty::Hard})
        if (auto const stage = RuntimeData::Instance()->questMainData.StageToPlay(difficulty); stage && !stage->cleared())
            return NextQuest{QuestType::Main, stage->questId(), NameOf(*stage)};
    return std::nullopt;
}

std::optional<NextQuest> LastQuest()
{
    auto const& runtime = *RuntimeData::Instance();
    NextQuest last{.type = QuestTopData::LastQuestType(), .stageId = QuestTopData::LastQuestStageId(), .isLast = true};
    if (auto const stage = last.type == QuestType::Ticket ? runtime.ticketQuestData.getQuestStageById(last.stageId) : nullptr)
        last.name = stage->subtitle();
    if (auto const stage = last.type == QuestType::Material ? runtime.materialQuestData.getQuestStageById(last.stageId) : nullptr)
    {
        last.name = stage->subtitle();
        last.isOpen = runtime.materialQuestData.getQuest(stage->master.materialQuestId)->left() > 0;
    }
    if (auto const stage = last.type == QuestType::Main ? runtime.questMainData.getQuestStageById(last.stageId) : nullptr)
    {
        last.name = NameOf(*stage);
        last.isOpen = stage->isOpen();
    }
    if (auto const stage = last.type == QuestType::Event ? runtime.eventGroupData.GetEventQuestStage(last.stageId) : nullptr)
    {
        auto const event = runtime.eventGroupData.GetEventData(stage->master.eventId);
        last.name = stage->subtitle();
        last.isOpen = event && event->isEventActive();
    }
    return last.name.empty() ? std::nullopt : std::optional(last);
}

}

std::optional<NextQuest> NextQuest::Find()
{
    auto const last = LastQuest();
    auto const stage = data::rt::LastStage::Get();
    bool const isDone = last && last->type == QuestType::Main && stage && stage->isCleared;
    auto const next = !last || isDone ? NextStage() : std::nullopt;
    return next ? next : last;
}

}
