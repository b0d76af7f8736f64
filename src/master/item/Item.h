// What a player can own by number, and where things are to be had.
#pragma once

#include "master/Enums.h"
#include "master/Table.h"

namespace ziz {

ENUM(ItemKind,
     None, Fragment = 2, Chip, SkillStrength, CharacterExceedLimit, ZurExceedLimit, GachaMaterial, ExpAdd, Stamina = 10,
     QuestTicket = 20, GachaTicket = 30, RandomPresentBox = 40, VuverorKey = 50, Exchange = 60, Reroll = 70)
ENUM(ItemCategory, None, Consume, Material, Parts)
ENUM(ItemExpireType, None, Span, Date)

ENUM(ObtainKind,
     Gacha, Reward, Drop, MaterialReward, MaterialDrop, TicketReward, TicketDrop, EventReward, EventDrop, Distribution,
     ExpeditionReward, Exchange, EventExchange, ClosedEventExchange, Purchase, MaterialGacha, MoneyPurchase, HiveReward, HiveDrop,
     PurchaseSpecialPack)

}

namespace ziz::Master {

struct ItemNameRecord
{
    int id = 0;
    std::string name;
    FIELDS(ItemNameRecord, id, name)
};

class ItemNameMaster : public Table<ItemNameMaster, int, ItemNameRecord>
{
public:
    static constexpr std::string_view FileName = "ItemNameData";
};

struct ItemDescriptionRecord
{
    int id = 0;
    std::string description;
    FIELDS(ItemDescriptionRecord, id, description)
};

class ItemDescriptionMaster : public Table<ItemDescriptionMaster, int, ItemDescriptionRecord>
{
public:
    static constexpr std::string_view FileName = "ItemDescriptionData";
};

struct ItemIllustSetRecord
{
    int id = 0;
    std::string icon;  ///< without folder and ending
    FIELDS(ItemIllustSetRecord, id, icon)
};

class ItemIllustSetMaster : public Table<ItemIllustSetMaster, int, ItemIllustSetRecord>
{
public:
    static constexpr std::string_view FileName = "ItemIllustSetData";
};

struct ItemRecord
{
    int id = 0;
    int nameId = 0;
    int descriptionId = 0;
    Rarity rarity{};
    int illustSetId = 0;
    ItemCategory itemCategory{};
    ItemKind itemKind{};
    int param_1 = 0;  ///< what one of them gives; of a fragment, its ZUR or pilot
    int param_2 = 0;  ///< how many a ZUR is built from; of a pilot's fragment 1: it may stand in for others
    int param_3 = 0;  ///< the general fragments that one is exchanged for
    ItemExpireType expireType{};
    int expireSpan = 0;  ///< days
    std::string expireDate;

    std::string const& Name() const { return OrDefault(ItemNameMaster::GetById(nameId)).name; }
    std::string const& Description() const { return OrDefault(ItemDescriptionMaster::GetById(descriptionId)).description; }
    ItemIllustSetRecord const& IllustSet() const { return OrDefault(ItemIllustSetMaster::GetById(illustSetId)); }

    FIELDS(ItemRecord, id, nameId, descriptionId, rarity, illustSetId, itemCategory, itemKind, param_1, param_2, param_3, expireType,
           expireSpan, expireDate)
};

class ItemMaster : public Table<ItemMaster, int, ItemRecord>
{
public:
    static constexpr std::string_view FileName = "ItemData";
};

/// What may be in a present box that is opened by chance.
struct ItemRandomPresentBoxRecord
{
    int id = 0;
    int presentBoxId = 0;
    ItemContainerType itemType{};
    int itemId = 0;
    int amount = 0;
    int weight = 0;

    FIELDS(ItemRandomPresentBoxRecord, id, presentBoxId, itemType, itemId, amount, weight)
};

class ItemRandomPresentBoxMaster : public Table<ItemRandomPresentBoxMaster, int, ItemRandomPresentBoxRecord>
{
public:
    static constexpr std::string_view FileName = "ItemRandomPresentBoxData";

    /// What may be in some box, if it is this item.
    static Rows SearchRandomPresentBox(int itemId)
    {
        return Where([itemId](Record const& row) { return row.itemId == itemId && row.itemType == ItemContainerType::Item; });
    }
};

/// A place where a thing is to be had: a stage, a gacha, a product.
struct ObtainItem
{
    int id = 0;
    int param1 = 0;  ///< lowest level of a weapon
    int param2 = 0;  ///< highest level of a weapon
    FIELDS(ObtainItem, id, param1, param2)
};

struct ObtainKindItem
{
    ObtainKind obtainKind{};
    std::vector<ObtainItem> data;
    FIELDS(ObtainKindItem, obtainKind, data)
};

struct ObtainRecord
{
    int id = 0;
    ItemContainerType itemType{};
    int itemId = 0;  ///< of a weapon: its number in the encyclopedia
    std::vector<ObtainKindItem> data;

    ObtainKindItem const* GetByKind(ObtainKind kind) const
    {
        auto found = std::ranges::find(data, kind, &ObtainKindItem::obtainKind);
        return found == data.end() ? nullptr : &*found;
    }

    FIELDS(ObtainRecord, id, itemType, itemId, data)
};

class ObtainMaster : public Table<ObtainMaster, int, ObtainRecord>
{
public:
    static constexpr std::string_view FileName = "Obtain";
};

}
