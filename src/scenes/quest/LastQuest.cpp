#include "scenes/quest/LastQuest.h"

#include "data/quest/EventData.h"
#include "data/quest/QuestMainData.h"
#include "data/quest/SideQuests.h"
#include "data/quest/StageNumber.h"
#include "data/runtime/RuntimeData.h"
#include "master/event/BossRush.h"
#include "master/event/Hive.h"

namespace ziz {

namespace {

std::string NameOf(QuestType type, int stageId)
{
    switch (type)
    {
    case QuestType::Main:
    {
        auto const& stage = Master::OrDefault(Master::QuestStageMaster::GetById(stageId));
        return fmt::format("{}　{}", data::rt::StageWithDifficulty(stage), stage.subtitle);
    }
    case QuestType::Event: return Master::OrDefault(Master::EventQuestStageMaster::GetById(stageId)).subtitle;
    case QuestType::Ticket: return Master::OrDefault(Master::TicketQuestStageMaster::GetById(stageId)).subTitle;
    case QuestType::Material: return Master::OrDefault(Master::MaterialQuestStageMaster::GetById(stageId)).subTitle;
    case QuestType::Hive: return Master::OrDefault(Master::HiveStageMaster::GetById(stageId)).subTitle;
    case QuestType::Bossrush: return Master::OrDefault(Master::BossrushQuestMaster::GetById(stageId)).title;
    default: return {};
    }
}

bool IsOpen(QuestType type, int stageId)
{
    auto const& runtime = *RuntimeData::Instance();
    switch (type)
    {
    case QuestType::Main:
    {
        auto const stage = runtime.questMainData.getQuestStageById(stageId);
        return stage && stage->isOpen();
    }
    case QuestType::Event:
    {
        auto const stage = runtime.eventGroupData.GetEventQuestStage(stageId);
        auto const event = stage ? runtime.eventGroupData.GetEventData(stage->master.eventId) : nullptr;
        return event && event->isEventActive();
    }
    case QuestType::Ticket: return runtime.ticketQuestData.getQuestStageById(stageId) != nullptr;
    case QuestType::Material:
    {
        auto const stage = runtime.materialQuestData.getQuestStageById(stageId);
        return stage && runtime.materialQuestData.getQuest(stage->master.materialQuestId)->left() > 0;
    }
    default: return false;
    }
}

}

LastQuest LastQuest::Find()
{
    auto const type = data::rt::QuestTopData::LastQuestType();
    int const stageId = data::rt::QuestTopData::LastQuestStageId();
    return {type, stageId, NameOf(type, stageId), IsOpen(type, stageId)};
}

}
