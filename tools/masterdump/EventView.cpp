/*
 * Tells one event in words: its dates, the characters that raise its points, its shop with the
 * goods, and its stages with their battles. The number must be one that EventMaster has, since its
 * row is dereferenced unchecked; PrintView keeps to this by taking numbers from the table itself.
 */
#include "Views.h"

#include "master/event/Event.h"

namespace ziz::Master {

void PrintEvent(int number, Wanted const&)
{
    auto const& event = *EventMaster::GetById(number);
    Line(0, "Event {}: {}, {}, from {} to {}, its shop to {}", number, event.title, Word(event.kind), event.startDate, event.endDate,
         event.shopEndDate);
    Line(1, "{}", event.description);
    for (auto const* bonus : EventCharactersMaster::GetByEventId(number))
        Line(1, "+{}% points with {}", bonus->bonusPercentage, data::rt::ItemContainer(ItemContainerType::Character, bonus->characterId, 1).Name());

    if (auto const* shop = EventShopMaster::GetByEventId(number))
        Line(1, "Shop {}: {}", shop->id, shop->title);
    for (auto const* goods : EventShopItemMaster::GetByEventId(number))
        Line(2, "{} for {} points, {}", Amount(goods->itemType, goods->itemId, goods->itemAmount), goods->price,
             goods->purchaseLimit ? fmt::format("{} times", goods->purchaseLimit) : "any number of times");

    for (auto const* stage : EventQuestStageMaster::GetByEventId(number))
    {
        PrintStage(1, *stage);
        // A battleStageId of 0 or less means no battle, and the stage gets only its own lines.
        if (stage->battleStageId > 0)
            PrintBattle(2, stage->battleStageId);
    }
}

}
