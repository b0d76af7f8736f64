// How far a player is in quests and events.
#include "api/SyncRecords.h"
#include "master/event/Event.h"
#include "server/Offer.h"
#include "server/operations/Families.h"

namespace server {

namespace {

QUEST_INFO_RES Quests(PlayerView const& player)
{
    auto const& data = player.data;
    return {.userQuestStatus = std::make_shared<UserQuestStatus>(data.userQuestStatus),
            .userQuestChapter = data.userQuestChapter.data,
            .userQuestStage = data.userQuestStage.data,
            .userMaterialQuest = data.userMaterialQuest.data,
            .userMaterialQuestStage = data.userMaterialQuestStage.data,
            .userTicketQuestStage = data.userTicketQuestStage.data,
            .userHive = data.userHive.data};
}

/// Those that run come before those of which only the shop is open.
EVENT_INFO_RES Events(PlayerView const& player)
{
    auto const now = ServerClock::NetworkDate();
    std::vector<int> events;
    for (auto const& some : {Master::EventMaster::GetActiveEvent(now), Master::EventMaster::GetClosedEvent(now)})
        for (auto const* event : some)
            events.push_back(event->id);
    return {std::move(events), OnOffer<Master::EventShopMaster>(&Master::EventShopRecord::eventId), player.data.userEventPoints.data,
            player.data.userEventQuestStatuses.data};
}

EVENT_QUEST_INFO_RES EventQuests(PlayerView const& player)
{
    return {player.data.userEventQuests.data, player.data.userEventQuestStatuses.data};
}

}

Operations QuestOperations()
{
    static constexpr Operation operations[] = {
        On<Quests>("quest/info"),
        On<Events>("event/info"), On<EventQuests>("event/quest/info"),
    };
    return operations;
}

}
