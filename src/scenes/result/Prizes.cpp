#include "scenes/result/Prizes.h"

#include "data/quest/SortieData.h"
#include "data/runtime/RuntimeData.h"
#include "master/event/Event.h"

namespace ziz {

namespace {

using data::rt::ItemContainer;

/// What the event likes about the squad's own pilots.
int EventBonusOf(int sortieGroup)
{
    auto const& runtime = *RuntimeData::Instance();
    auto const liked = Master::EventCharactersMaster::GetByEventId(runtime.candidateEventId);
    auto const squad = runtime.sortieData.getGroup(sortieGroup);
    int bonus = 0;
    for (auto const& place : squad ? std::span(squad->Units) : std::span<data::rt::SortiePlayerUnit>())
        if (auto const unit = place.GetUnit(); !place.isEmpty() && unit.character && !unit.isLending)
        {
            auto const row = std::ranges::find(liked, unit.character->CharacterId(), &Master::EventCharactersRecord::characterId);
            bonus += row == liked.end() ? 0 : (*row)->bonusPercentage;
        }
    return bonus;
}

class PrizeList
{
public:
    PrizeList(data::rt::BattleResultData const& result, bool isTogether) : result(result), pilots(result.obtainCharacters), isTogether(isTogether) {}

    std::vector<Prize> Take()
    {
        for (auto const& item : result.obtainItems)
            switch (item.itemType)
            {
            case ItemContainerType::Character: AddPilot(item); break;
            case ItemContainerType::Zur:
            case ItemContainerType::Weapon:
            case ItemContainerType::Item: Add(item); break;
            case ItemContainerType::RecyclePoint:
            case ItemContainerType::Money:
            case ItemContainerType::Dia: prizes.push_back({item}); break;
            case ItemContainerType::EventPoint: prizes.push_back({.item = item, .eventBonus = EventBonusOf(result.sortieGroupId)}); break;
            default: break;
            }
        return std::move(prizes);
    }

private:
    void Add(ItemContainer item, bool isNewPilot = false)
    {
        int const copies = isTogether ? std::min(item.amount, 1) : std::exchange(item.amount, 1);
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
    bool const isTogether;
    std::vector<Prize> prizes;
};

}

std::vector<Prize> PrizesOf(data::rt::BattleResultData const& result, bool isTogether)
{
    return PrizeList(result, isTogether).Take();
}

}
