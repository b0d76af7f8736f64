#include "scenes/result/Prizes.h"

#include "data/quest/BackgroundRepeatData.h"
#include "data/quest/SortieData.h"
#include "data/runtime/RuntimeData.h"
#include "master/event/Event.h"

namespace ziz {

namespace {

using data::rt::ItemContainer;

/// The player's own in a squad that has fought.
std::vector<int> PilotsOf(int sortieGroup)
{
    std::vector<int> pilots;
    auto const squad = RuntimeData::Instance()->sortieData.getGroup(sortieGroup);
    for (auto const& place : squad ? std::span(squad->Units) : std::span<data::rt::SortiePlayerUnit>())
        if (auto const unit = place.GetUnit(); !place.isEmpty() && unit.character && !unit.isLending)
            pilots.push_back(unit.character->CharacterId());
    return pilots;
}

/// Those whom the server has sent again and again.
std::vector<int> PilotsOf(data::rt::BackgroundRepeatData const& repeat)
{
    std::vector<int> pilots;
    for (auto const& squad : repeat.userCharacterList)
        for (auto const& pilot : squad)
            pilots.push_back(pilot->characterId);
    return pilots;
}

/// What the event likes about them.
int EventBonusOf(std::vector<int> const& pilots)
{
    int bonus = 0;
    for (int const pilot : pilots)
        bonus += Master::EventCharactersMaster::BonusOf(RuntimeData::Instance()->candidateEventId, pilot);
    return bonus;
}

class PrizeList
{
public:
    PrizeList(data::rt::BattleResultData const& result, bool isRepeat) : result(result), pilots(result.obtainCharacters), isRepeat(isRepeat) {}

    std::vector<Prize> Take()
    {
        for (auto const& item : result.obtainItems)
            switch (item.itemType)
            {
            case ItemContainerType::Character: AddPilot(item); break;
            case ItemContainerType::Zur:
            case ItemContainerType::Weapon:
            case ItemContainerType::Item: Add(item); break;
            case ItemContainerType::Money:
            case ItemContainerType::Dia: prizes.push_back({item}); break;
            case ItemContainerType::RecyclePoint:  // all that the recycled weapons of a repeat were worth
                if (isRepeat)
                    prizes.push_back({item});
                break;
            case ItemContainerType::EventPoint: prizes.push_back({.item = item, .eventBonus = EventBonus()}); break;
            default: break;
            }
        return std::move(prizes);
    }

private:
    int EventBonus() const
    {
        return EventBonusOf(isRepeat ? PilotsOf(RuntimeData::Instance()->backgroundRepeatData) : PilotsOf(result.sortieGroupId));
    }

    void Add(ItemContainer item, bool isNewPilot = false)
    {
        int const copies = isRepeat ? std::min(item.amount, 1) : std::exchange(item.amount, 1);
        for (int i = 0; i < copies; ++i)
            prizes.push_back({item, isNewPilot});
    }

    /// The first of these pilots who came and was not shown yet.
    std::optional<UserGachaResultItem> TakeArrival(int characterId)
    {
        auto const found = std::ranges::find(pilots, characterId, [](auto const& pilot) { return pilot->characterId; });
        if (found == pilots.end())
            return std::nullopt;
        auto const arrival = **found;
        pilots.erase(found);
        return arrival;
    }

    void AddPilot(ItemContainer const& item)
    {
        auto arrival = TakeArrival(item.itemId);
        if (arrival && arrival->isNew)
        {
            Add(item, true);
            arrival = TakeArrival(item.itemId);
        }
        if (arrival)
            Add({ItemContainerType::Item, arrival->itemId, arrival->itemAmount});
        AddFragments(item.itemId);
    }

    /// Where the server names no pilots, the fragments tell what came.
    void AddFragments(int itemId)
    {
        auto const before = result.characterFragments.find(itemId);
        if (!result.obtainCharacters.empty() || before == result.characterFragments.end())
            return;
        int const gained = RuntimeData::Instance()->itemData.getItemNum(itemId) - before->second;
        if (gained > 0)
            Add({ItemContainerType::Item, itemId, gained});
    }

    data::rt::BattleResultData const& result;
    Records<UserGachaResultItem> pilots;
    bool const isRepeat;
    std::vector<Prize> prizes;
};

}

std::vector<Prize> PrizesOf(data::rt::BattleResultData const& result, bool isRepeat)
{
    return PrizeList(result, isRepeat).Take();
}

}
