#include "api/WonGoods.h"

#include "data/runtime/RuntimeData.h"

namespace ziz {

using data::rt::ItemContainer;

ItemContainer ContainerOf(WonItem const& won)
{
    bool const isPoint = won.itemType == ItemContainerType::EventPoint;
    // A stage's reward names the kind of points as it names items.
    ItemContainer item(won.itemType, isPoint && won.param2 ? won.param2 : won.itemId, won.amount);
    if (isPoint)
    {
        item.param1 = RuntimeData::Instance()->candidateEventId;
        item.param2 = item.itemId;
    }
    item.userWeaponId = won.userWeaponId;
    return item;
}

/// What is of one type stands together.
static void AddToItsLike(std::vector<ItemContainer>& things, ItemContainer const& thing)
{
    auto const last = std::ranges::find(things.rbegin(), things.rend(), thing.itemType, &ItemContainer::itemType);
    things.insert(last == things.rend() ? things.end() : last.base(), thing);
}

void JoinWon(data::rt::BattleResultData& result)
{
    std::vector<ItemContainer> joined;
    for (auto const& won : result.obtainItems)
    {
        if (won.isRecycled)
            continue;
        auto const known = std::ranges::find_if(joined, [&](auto const& each) { return each.itemType == won.itemType && each.itemId == won.itemId; });
        if (known == joined.end())
            AddToItsLike(joined, won);
        else
        {
            known->amount += won.amount;
            known->userWeaponId = 0;
        }
    }
    result.obtainItems = std::move(joined);

    std::vector<std::pair<int, int>> points;
    for (auto const& [kind, amount] : result.EventPoints)
    {
        auto const known = std::ranges::find(points, kind, &std::pair<int, int>::first);
        if (known == points.end())
            points.emplace_back(kind, amount);
        else
            known->second += amount;
    }
    result.EventPoints = std::move(points);

    // The records belong to the reply: sums go into copies.
    Records<UserGachaResultItem> pilots;
    for (auto const& pilot : result.obtainCharacters)
    {
        auto const isSame = [&](auto const& each) { return each->characterId == pilot->characterId && each->isNew == pilot->isNew; };
        auto const known = std::ranges::find_if(pilots, isSame);
        if (known == pilots.end())
            pilots.push_back(std::make_shared<UserGachaResultItem>(*pilot));
        else
            (*known)->itemAmount += pilot->itemAmount;
    }
    result.obtainCharacters = std::move(pilots);
}

}
