#include "battle/flow/BattleItemManager.h"

#include "battle/BattleContext.h"

namespace ziz::Battle {

void BattleItemManager::DeadEnemy(glm::vec3 place, int dropId)
{
    if (dropId < 0)
        return;
    if (!battle.dice.Hits(dropRate))
    {
        dropRate += 0.01f;
        return;
    }

    auto const& drops = battle.setup.drops;
    if (obtained.size() >= drops.size())
        return;

    auto const& [itemId, rarity] = drops[obtained.size()];
    obtained.push_back(itemId);

    constexpr float RatesAfter[] = {0.1f, 0.2f, 0.3f, 0.4f, 0.5f, 0.6f, 0.7f, 0.8f};
    dropRate = RatesAfter[std::min(obtained.size(), std::size(RatesAfter)) - 1];

    if (rarity >= Rarity::N && rarity <= Rarity::SSR)
        battle.host->ShowDrop(place, rarity);
}

}
