/*
 * Describes items and gachas, each from the one row that has the given number, which must exist.
 * An item's line is followed by the places that yield it; a gacha's line by its chances and by
 * whatever its lineup rows name.
 */
#include "Views.h"

#include "master/shop/Gacha.h"

namespace ziz::Master {

namespace {

void PrintWays(int itemId)
{
    // The type is compared along with the id, because an id alone does not tell an item from a
    // thing of another type. Only the first row that fits is used, and without one nothing is
    // printed.
    auto const* ways = ObtainMaster::First([=](auto const& row) { return row.itemType == ItemContainerType::Item && row.itemId == itemId; });
    if (!ways)
        return;

    for (auto const& [kind, places] : ways->data)
    {
        // Only the ids of the places are shown: places with ids 3 and 7 end the line with "3, 7".
        std::vector<int> ids;
        std::ranges::transform(places, std::back_inserter(ids), &ObtainItem::id);
        Line(1, "To be had by {} of {}", Word(kind), fmt::join(ids, ", "));
    }
}

// The text brings its own comma because PrintItem sets it directly behind the last parameter. An
// item that expires neither by span nor by date adds nothing there.
std::string Expiry(ItemRecord const& item)
{
    switch (item.expireType)
    {
    case ItemExpireType::Span: return fmt::format(", expires after {} days", item.expireSpan);
    case ItemExpireType::Date: return fmt::format(", expires on {}", item.expireDate);
    default: return "";
    }
}

}

void PrintItem(int number, Wanted const&)
{
    auto const& item = *ItemMaster::GetById(number);
    Line(0, "Item {}: {}, {} {} ({}), parameters {}, {}, {}{}", number, item.Name(), ToString(item.rarity), Word(item.itemKind),
         Word(item.itemCategory), item.param_1, item.param_2, item.param_3,
         Expiry(item));
    Line(1, "{}", item.Description());
    PrintWays(number);
}

void PrintGacha(int number, Wanted const&)
{
    auto const& gacha = *GachaMaster::GetById(number);
    Line(0, "Gacha {}: {}, {} {} for {} {}, from {} to {}", number, gacha.title, Word(gacha.gachaType), Word(gacha.gachaItemType), gacha.price,
         Word(gacha.billingType), gacha.startDate, gacha.endDate);

    auto const& chances = OrDefault(GachaProbabilityMaster::GetById(gacha.rarityTableId));
    Line(1, "SSR {}% and {}% picked up, SR {}% and {}%, R {}% and {}%, N {}% and {}%", chances.sSRRarity, chances.sSRPickupRarity,
         chances.sRRarity, chances.sRPickupRarity, chances.rRarity, chances.rPickupRarity, chances.nRarity, chances.nPickupRarity);

    // A lineup row has one id for each of three types, and an id of 0 or less is skipped. The
    // first pair is spelt out so that the bare braces after it take its type.
    for (auto const* row : GachaLineupMaster::GetByGachaId(number))
        for (auto const& [type, id] : {std::pair(ItemContainerType::Character, row->characterId), {ItemContainerType::Zur, row->zurId},
                                       {ItemContainerType::Weapon, row->weaponId}})
            if (id > 0)
                Line(2, "{} {}", id, data::rt::ItemContainer(type, id, 1).Name());
}

}
