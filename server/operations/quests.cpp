// How far a player is in quests and events.
#include "api/ProfileRecords.h"
#include "api/SyncRecords.h"
#include "master/event/Event.h"
#include "master/quest/QuestStage.h"
#include "server/Offer.h"
#include "server/operations/Families.h"

namespace server {

namespace {

QUEST_INFO_RES Quests(PlayerView const& player)
{
    auto const& data = player.data;
    return {.userQuestStatus = std::make_shared<UserQuestStatus>(data.userQuestStatus),
            .userQuestChapter = data.userQuestChapterData.data,
            .userQuestStage = data.userQuestStageData.data,
            .userEventQuestChapter = data.userEventQuestChapterData.data,
            .userEventQuestStage = data.userEventQuestStageData.data,
            .userMaterialQuest = data.userMaterialQuestData.data,
            .userMaterialQuestStage = data.userMaterialQuestStageData.data,
            .userTicketQuestStage = data.userTicketQuestStageData.data,
            .userHive = data.userHiveData.data};
}

EVENT_INFO_RES Events(PlayerView const& player)
{
    return {OnOffer<Master::EventMaster>(), OnOffer<Master::EventShopMaster>(&Master::EventShopRecord::eventId),
            player.data.userEventPointData.data, player.data.userEventQuestStatus.data};
}

/// Stories of events are kept for those who have cleared their stage.
DICT_STORY_EVENT_INFO_RES EventStories(PlayerView const& player)
{
    DICT_STORY_EVENT_INFO_RES reply;
    for (auto const& event : player.data.userEventQuestData.data)
        for (auto const& stage : event->userQuestProgress)
        {
            auto const& row = Master::OrDefault(Master::EventQuestStageMaster::GetById(stage.stageId));
            for (int const storyId : {row.storyId, row.storyId1})
                if (storyId && stage.isCleared)
                    reply.userDictEventStory.unlockEventStoryId.push_back(storyId);
        }
    return reply;
}

EVENT_QUEST_INFO_RES EventQuests(PlayerView const& player)
{
    return {player.data.userEventQuestData.data, player.data.userEventQuestStatus.data};
}

}

Operations QuestOperations()
{
    static constexpr Operation operations[] = {
        On<EventStories>("dict/story/event"),
        On<Quests>("quest/info"),
        On<Events>("event/info"), On<EventQuests>("event/quest/info"),
    };
    return operations;
}

}
