#include "data/quest/EventData.h"

#include "data/user/UserData.h"

namespace data::rt {

EventData::EventData(Master::EventRecord const& master) : master(master)
{
    auto const progress = UserData::Instance()->userEventQuestData.Get(master.id);
    for (auto const* row : Master::EventQuestStageMaster::GetByEventId(master.id))
    {
        std::shared_ptr<UserEventQuestStageProgress> played;
        if (progress)
            for (auto const& stage : progress->userQuestProgress)
                if (stage.stageId == row->id)
                    played = std::make_shared<UserEventQuestStageProgress>(stage);
        stages.push_back(std::make_shared<EventQuestStage>(*row, std::move(played)));
    }
    std::ranges::stable_sort(stages, {}, [](auto const& stage) { return std::pair(stage->master.stageNumber, stage->master.difficulty); });
}

bool EventData::isEventActive() const
{
    auto const now = ServerClock::NetworkDate();
    return master.StartDate() <= now && now < master.EndDate();
}

bool EventData::isShopActive() const
{
    return ServerClock::NetworkDate() <= master.ShopEndDate();
}

std::vector<EventStagePoints> EventPointsOf(int battleStageId)
{
    auto const& stage = OrDefault(Master::BattleStageMaster::GetById(battleStageId));
    std::vector<EventStagePoints> points{{stage.eventPointId1, stage.eventPointAmount1Min, stage.eventPointAmount1Max},
                                         {stage.eventPointId2, stage.eventPointAmount2Min, stage.eventPointAmount2Max}};
    std::erase_if(points, [](auto const& each) { return each.eventPointId < 1; });
    return points;
}

EventShopData::EventShopData(Master::EventShopRecord const& master) : master(master)
{
    for (auto const* item : Master::EventShopItemMaster::GetByEventId(master.eventId))
    {
        auto const purchase = UserData::Instance()->userEventShopPurchaseData.First(
            [&](UserEventShopPurchase const& each) { return each.eventId == master.eventId && each.eventShopItemId == item->id; });
        Products.push_back({*item, purchase ? purchase->purchaseCount : 0});
    }
}

void EventGroupData::Reload()
{
    auto const& user = *UserData::Instance();
    events.clear();
    for (int id : user.currentEvents)
        if (auto const* master = Master::EventMaster::GetById(id))
            events.push_back(std::make_shared<EventData>(*master));
    shops.clear();
    for (int eventId : user.currentEventShops)
        if (auto const* master = Master::EventShopMaster::GetByEventId(eventId))
            shops.push_back(std::make_shared<EventShopData>(*master));
}

std::shared_ptr<EventData> EventGroupData::GetEventData(int eventId) const
{
    auto found = std::ranges::find(events, eventId, [](auto const& event) { return event->id(); });
    return found == events.end() ? nullptr : *found;
}

std::shared_ptr<EventShopData> EventGroupData::GetEventShopData(int eventId) const
{
    auto found = std::ranges::find(shops, eventId, [](auto const& shop) { return shop->master.eventId; });
    return found == shops.end() ? nullptr : *found;
}

std::shared_ptr<EventQuestStage> EventGroupData::GetEventQuestStage(int questId) const
{
    for (auto const& event : events)
        if (auto stage = event->getQuestStageById(questId))
            return stage;
    return nullptr;
}

std::shared_ptr<UserEventPoint> EventGroupData::GetUserEventPoint(int eventId)
{
    return UserData::Instance()->userEventPointData.First(&UserEventPoint::eventId, eventId);
}

}
