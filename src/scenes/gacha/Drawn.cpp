#include "scenes/gacha/Drawn.h"

#include "ui/kit/ItemIcon.h"

namespace ziz {

static data::rt::ItemContainer UnitOf(data::user::UserGachaResultItem const& result)
{
    if (result.characterId > 0)
        return {ItemContainerType::Character, result.characterId, 1};
    if (result.zurId > 0)
        return {ItemContainerType::Zur, result.zurId, 1};
    if (result.weaponId > 0)
        return {ItemContainerType::Weapon, result.weaponId, 1};
    return {ItemContainerType::Item, result.itemId, result.itemAmount};
}

Drawn::Drawn(data::user::UserGachaResultItem const& result) : unit(UnitOf(result)), rarity(ItemIcon::RarityOf(unit)), isNew(result.isNew)
{
    if (!isNew && result.characterId > 0 && result.itemId > 0)
        instead = {ItemContainerType::Item, result.itemId, result.itemAmount};
}

std::vector<Drawn> AllDrawn(data::user::UserGachaResultData const& result)
{
    std::vector<Drawn> drawn;
    for (auto const& one : result.gachaResults)
        drawn.emplace_back(*one);
    return drawn;
}

Rarity BestOf(std::vector<Drawn> const& drawn)
{
    auto const best = std::ranges::max_element(drawn, {}, &Drawn::rarity);
    return best == drawn.end() ? Rarity::N : best->rarity;
}

}
