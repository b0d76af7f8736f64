#include "master/item/Ways.h"

#include "master/battle/BattleStage.h"
#include "master/event/Event.h"
#include "master/event/Hive.h"
#include "master/map/BattlesOnMap.h"
#include "master/mecha/Weapon.h"
#include "master/quest/QuestStage.h"
#include "master/quest/TicketQuest.h"
#include "master/shop/Billing.h"
#include "master/shop/Gacha.h"
#include "master/shop/Shop.h"

namespace ziz::Master {

namespace {

using enum ObtainKind;

/// Whoever plays may draw from it, as often as he likes.
bool IsForEverybody(GachaRecord const& gacha)
{
    return gacha.drawLimit == 0 && gacha.stepUpId == 0 && gacha.Ticket() == 0 && gacha.limitedRegistrationDuration == 0;
}

class Ways
{
public:
    void AddStages()
    {
        for (auto const* stage : QuestStageMaster::GetAllRecords())
            AddStage(Reward, Drop, stage->id, stage->GetStageRewards(), BattlesOnMap(stage->simulationId));
        for (auto const* stage : EventQuestStageMaster::GetAllRecords())
            AddStage(EventReward, EventDrop, stage->id, stage->GetStageRewards(), {stage->battleStageId});
        for (auto const* stage : TicketQuestStageMaster::GetAllRecords())
            AddStage(TicketReward, TicketDrop, stage->id, stage->GetStageRewards(), {stage->battleStageId});
        for (auto const* floor : HiveStageMaster::GetAllRecords())
            AddStage(HiveReward, HiveDrop, floor->id, HiveStageRewardMaster::GetByStageRewardId(floor->stageRewardId), {floor->battleId});
    }

    void AddDraws()
    {
        for (auto const* one : GachaLineupMaster::GetAllRecords())
            if (IsForEverybody(OrDefault(GachaMaster::GetById(one->gachaId))))
            {
                Add(Gacha, one->gachaId, ItemContainerType::Character, one->characterId);
                Add(Gacha, one->gachaId, ItemContainerType::Zur, one->zurId);
                Add(Gacha, one->gachaId, ItemContainerType::Weapon, one->weaponId);
            }
    }

    void AddShops()
    {
        for (auto const* product : ShopPointProductMaster::GetAllRecords())
            Add(Exchange, product->id, product->itemType, product->itemId);
        for (auto const* product : EventShopItemMaster::GetAllRecords())
            Add(EventExchange, product->eventId, product->itemType, product->itemId);
        for (auto const* product : ShopMoneyProductMaster::GetAllRecords())
            Add(MoneyPurchase, product->id, ItemContainerType::Item, product->itemId);
        for (auto const* pack : ShopPackProductMaster::GetAllRecords())
            for (auto const* content : ShopPackProductItemMaster::GetByPackId(pack->packId))
                Add(Purchase, pack->id, content->itemType, content->itemId);
    }

    std::vector<ObtainRecord> Rows() const
    {
        std::vector<ObtainRecord> rows;
        for (auto const& [thing, ways] : found)
        {
            auto& row = rows.emplace_back(ObtainRecord{.id = int(rows.size()) + 1, .itemType = thing.first, .itemId = thing.second});
            for (auto const& [kind, places] : ways)
                row.data.push_back({kind, places});
        }
        return rows;
    }

private:
    void AddStage(ObtainKind reward, ObtainKind drop, int stageId, std::vector<StageRewardRecord const*> const& rewards, std::vector<int> const& battles)
    {
        for (auto const* row : rewards)
            Add(reward, stageId, row->itemType, row->itemId, row->param1, row->param2);
        for (int const battle : battles)
            for (auto const* row : BattleDropMaster::GetByDropTableId(OrDefault(BattleStageMaster::GetById(battle)).dropTableId))
                Add(drop, stageId, row->itemType, row->itemId, row->param1, row->param2);
    }

    /// All weapons with one number in the encyclopedia are had in the same places.
    void Add(ObtainKind kind, int place, ItemContainerType type, int itemId, int lowestLevel = 0, int highestLevel = 0)
    {
        using enum ItemContainerType;
        if (type == Weapon)
            itemId = OrDefault(WeaponMaster::GetById(itemId)).dictionaryNumber;
        if (itemId == 0 || (type != Character && type != Zur && type != Weapon && type != Item))
            return;

        auto& places = found[{type, itemId}][kind];
        auto const known = std::ranges::find(places, place, &ObtainItem::id);
        if (known == places.end())
            places.push_back({place, lowestLevel, highestLevel});
        else
            *known = {place, std::min(known->param1, lowestLevel), std::max(known->param2, highestLevel)};
    }

    std::map<std::pair<ItemContainerType, int>, std::map<ObtainKind, std::vector<ObtainItem>>> found;
};

}

std::vector<ObtainRecord> FindWays()
{
    Ways ways;
    ways.AddStages();
    ways.AddDraws();
    ways.AddShops();
    return ways.Rows();
}

}
