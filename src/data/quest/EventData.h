// The events that run now, their stages, and the shops, which stay open longer.
#pragma once

#include "data/quest/StageView.h"

namespace data::rt {

class EventData
{
public:
    /// Builds the stages from the player's progress.
    explicit EventData(Master::EventRecord const& master);

    Master::EventRecord const& master;
    StageList<EventQuestStage> stages;  ///< by number and difficulty

    int id() const { return master.id; }
    Master::EventIllustSetRecord const& IllustSet() const { return OrDefault(Master::EventIllustSetMaster::GetById(master.illustSetId)); }

    bool isEventActive() const;
    /// The shop closes later than the event.
    bool isShopActive() const;

    std::shared_ptr<EventQuestStage> getQuestStageById(int questId) const { return FindStage(stages, questId); }
};

/// The points that a battle yields, from one amount to another.
struct EventStagePoints
{
    int eventPointId = 0;
    int min = 0, max = 0;
};

std::vector<EventStagePoints> EventPointsOf(int battleStageId);

struct EventShopItem
{
    Master::EventShopItemRecord const& master;
    int times = 0;  ///< bought so far

    ItemContainer Item() const { return {master.itemType, master.itemId, master.itemAmount}; }
};

struct EventShopData
{
    explicit EventShopData(Master::EventShopRecord const& master);

    Master::EventShopRecord const& master;
    std::vector<EventShopItem> Products;
};

class EventGroupData
{
public:
    void Reload();

    std::vector<std::shared_ptr<EventData>> events;  ///< in the server's order
    std::vector<std::shared_ptr<EventShopData>> shops;

    /// Null if there is none, like the others.
    std::shared_ptr<EventData> GetEventData(int eventId) const;
    std::shared_ptr<EventShopData> GetEventShopData(int eventId) const;
    std::shared_ptr<EventQuestStage> GetEventQuestStage(int questId) const;
    /// Of an event with two kinds of points, the first.
    static std::shared_ptr<UserEventPoint> GetUserEventPoint(int eventId);
};

}
