#include "data/quest/StageBattles.h"

#include "data/runtime/ItemContainer.h"

namespace data::rt {

std::vector<Master::BattleEnemyRecord const*> BattleEnemiesOf(std::vector<int> const& battleStageIds)
{
    std::vector<Master::BattleEnemyRecord const*> enemies;
    for (int id : battleStageIds)
        if (auto const* stage = Master::BattleStageMaster::GetById(id))
            std::ranges::copy(Master::BattleEnemyMaster::GetByEncountTableId(stage->encountTableId), std::back_inserter(enemies));
    return enemies;
}

std::vector<ItemContainer> DropsOf(std::vector<int> const& battleStageIds)
{
    std::vector<ItemContainer> drops;
    auto const isKnown = [&](Master::BattleDropRecord const& drop) {
        return std::ranges::any_of(drops, [&](auto const& known) { return known.itemType == drop.itemType && known.itemId == drop.itemId; });
    };
    for (int id : battleStageIds)
        if (auto const* stage = Master::BattleStageMaster::GetById(id))
            for (auto const* drop : Master::BattleDropMaster::GetByDropTableId(stage->dropTableId))
                if (!isKnown(*drop))
                    drops.emplace_back(drop->itemType, drop->itemId, drop->amount, drop->param1, drop->param2);
    return drops;
}

}
