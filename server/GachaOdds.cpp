#include "server/GachaOdds.h"

#include "server/Refusal.h"
#include "utility/Random.h"

namespace server {

namespace {

bool IsPickup(Master::GachaRecord const& gacha, int characterId)
{
    auto const pickups = {gacha.pickupCharacter_0, gacha.pickupCharacter_1, gacha.pickupCharacter_2, gacha.pickupCharacter_3,
                          gacha.pickupCharacter_4};
    return characterId != 0 && std::ranges::find(pickups, characterId) != pickups.end();
}

/// All units of one rarity together, those that are picked up apart.
float ChanceOfGroup(Master::GachaProbabilityRecord const& rates, Rarity rarity, bool isPickup)
{
    switch (rarity)
    {
    case Rarity::SSR: return isPickup ? rates.sSRPickupRarity : rates.sSRRarity;
    case Rarity::SR: return isPickup ? rates.sRPickupRarity : rates.sRRarity;
    case Rarity::R: return isPickup ? rates.rPickupRarity : rates.rRarity;
    case Rarity::N: return isPickup ? rates.nPickupRarity : rates.nRarity;
    default: return 0;
    }
}

Rarity SureRarity(GachaType type)
{
    return type == GachaType::SSR ? Rarity::SSR : type == GachaType::SR ? Rarity::SR : Rarity::N;
}

}

GachaOdds::GachaOdds(Master::GachaRecord const& gacha) : gacha(gacha)
{
    for (auto const* row : Master::GachaLineupMaster::GetByGachaId(gacha.id))
        entries.push_back({row, row->rarity(), IsPickup(gacha, row->characterId)});

    auto const& rates = Master::OrDefault(Master::GachaProbabilityMaster::GetById(gacha.rarityTableId));
    double total = 0;
    for (auto& entry : entries)
    {
        auto const group = std::ranges::count_if(entries, [&](Entry const& other) { return other.rarity == entry.rarity && other.isPickup == entry.isPickup; });
        entry.chance = ChanceOfGroup(rates, entry.rarity, entry.isPickup) / double(group);
        total += entry.chance;
    }
    for (auto& entry : entries)
        entry.chance *= total > 0 ? 100 / total : 0;  // where the line-up lacks a rarity, the others share its part
}

double GachaOdds::ChanceAbove(Entry const& entry, Rarity lowest) const
{
    double total = 0;
    for (auto const& each : entries)
        total += each.rarity >= lowest ? each.chance : 0;
    return entry.rarity >= lowest && total > 0 ? entry.chance * 100 / total : 0;
}

GachaProbabilities GachaOdds::Tell() const
{
    GachaProbabilities told{.gachaId = gacha.id};
    struct { Rarity rarity; float& overall; std::vector<GachaProbability>& usual; std::vector<GachaProbability>& pickups; } const groups[] = {
        {Rarity::SSR, told.overall.ssr, told.ssr, told.ssrPickups}, {Rarity::SR, told.overall.sr, told.sr, told.srPickups},
        {Rarity::R, told.overall.r, told.r, told.rPickups},         {Rarity::N, told.overall.n, told.n, told.nPickups}};

    for (auto const& entry : entries)
        for (auto const& [rarity, overall, usual, pickups] : groups)
            if (entry.rarity == rarity)
            {
                overall += float(entry.chance);
                (entry.isPickup ? pickups : usual).push_back({entry.row->characterId, entry.row->zurId, float(entry.chance),
                                                              float(ChanceAbove(entry, Rarity::SR)), float(ChanceAbove(entry, Rarity::SSR))});
            }
    return told;
}

Master::GachaLineupRecord const& GachaOdds::Draw(bool isSure) const
{
    auto const lowest = isSure ? SureRarity(gacha.gachaType) : Rarity::N;
    if (entries.empty())
        throw Refusal(Code::Malformed, "there is nothing in this gacha");
    double point = RandomUtility::RandomInRange(0.0, 100.0);
    Entry const* last = &entries.front();
    for (auto const& entry : entries)
        if (double const chance = ChanceAbove(entry, lowest); chance > 0)
        {
            last = &entry;
            if ((point -= chance) < 0)
                break;
        }
    return *last->row;
}

}
