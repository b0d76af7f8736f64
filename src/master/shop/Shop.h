// What is sold for money of the game, points and paid currency.
#pragma once

#include "master/Enums.h"
#include "master/Period.h"
#include "master/Table.h"

namespace ziz {

ENUM(BillingType, None, Store, DiaPaid, Dia, Money, RecyclePoint, SurvivalPoint, GachaPoint, MultiPurposeFragment)
ENUM(PuchaseLimitKind, None, NotRevive, Monthly, Weekly, Daily, Level)
ENUM(ResetType, None, Daily, Weekly, Monthly, NoReset)
ENUM(BillingProductKind, None, Dia, Skin, Subscription, Pack, Money, Utility)
ENUM(UtilityPuroductKind, None, ZurSlot, WeaponSlot, GachaSlot, OrganizeSlot, ExpeditionSlot, VuverorKey)
ENUM(ShopMessageKind,
     None, Welcome, Recommend, Dia, Pack, Subscription, Money, Utility, Exchange, ExchangeWelcome, Purchased, Event, EventWelcome,
     MultipurposeWelcome, Multipurpose)

}

namespace ziz::Master {

/// How often a thing can still be bought. None: a limit of 0 lets the player buy any number.
inline std::optional<int> LeftToBuy(int limit, int bought)
{
    return limit > 0 ? std::optional(std::max(limit - bought, 0)) : std::nullopt;
}

/// The first row counts.
struct DiaPricingRecord
{
    int id = 0;
    int moneyExchangeRate = 0;
    int almightyTicketPrice = 0;
    int almightyTicketLimit = 0;
    int shopMoneyRefreshLimit = 0;
    FIELDS(DiaPricingRecord, id, moneyExchangeRate, almightyTicketPrice, almightyTicketLimit, shopMoneyRefreshLimit)
};

class DiaPricingMaster : public Table<DiaPricingMaster, int, DiaPricingRecord>
{
public:
    static constexpr std::string_view FileName = "DiaPricing";
    static Record const& Current() { return OrDefault(GetAllRecords().empty() ? nullptr : GetAllRecords().front()); }
};

struct ExchangeShopBannerRecord : Period
{
    int id = 0;
    std::string banner;
    int eventId = 0;   ///< 0: a shop for points, always open
    int priority = 0;  ///< the highest comes first
    FIELDS(ExchangeShopBannerRecord, id, banner, eventId, priority, startDate, endDate)
};

class ExchangeShopBannerMaster : public Table<ExchangeShopBannerMaster, int, ExchangeShopBannerRecord>
{
public:
    static constexpr std::string_view FileName = "ExchangeShopBannerData";
};

struct ShopPointProductRecord : Period
{
    int id = 0;
    std::string productName;
    int tabid = 0;  ///< 1: recycle points, else fragments
    std::string banner;
    int bannerId = 0;
    BillingType billingType{};
    int billingTypeId = 0;  ///< the item that pays for a `MultiPurposeFragment` product
    int price = 0;
    ItemContainerType itemType{};
    int itemId = 0;
    int itemAmount = 0;
    int purchaseLimit = 0;
    ResetType resetType{};  ///< when the player may buy it again
    FIELDS(ShopPointProductRecord, id, productName, tabid, banner, bannerId, billingType, billingTypeId, price, itemType, itemId,
           itemAmount, purchaseLimit, resetType, startDate, endDate)
};

class ShopPointProductMaster : public Table<ShopPointProductMaster, int, ShopPointProductRecord>
{
public:
    static constexpr std::string_view FileName = "ShopPointProductData";
};

struct ShopMoneyProductRecord : Period
{
    int id = 0;
    std::string productName;
    int priceMoney = 0;
    int limit = 0;
    std::string bannerPath;
    int itemId = 0;
    int amount = 0;
    int limitedTime = 0;
    FIELDS(ShopMoneyProductRecord, id, productName, priceMoney, limit, bannerPath, itemId, amount, limitedTime, startDate, endDate)
};

class ShopMoneyProductMaster : public Table<ShopMoneyProductMaster, int, ShopMoneyProductRecord>
{
public:
    static constexpr std::string_view FileName = "ShopMoneyProductData";
};

/// What it costs to draw new products for money, by how often it was done.
struct ShopMoneyRefreshPriceRecord
{
    int id = 0;
    int refreshNumber = 0;
    int priceDia = 0;
    FIELDS(ShopMoneyRefreshPriceRecord, id, refreshNumber, priceDia)
};

class ShopMoneyRefreshPriceMaster : public Table<ShopMoneyRefreshPriceMaster, int, ShopMoneyRefreshPriceRecord>
{
public:
    static constexpr std::string_view FileName = "ShopMoneyRefreshPriceData";
    static int GetPrice(int number) { return OrDefault(First(&Record::refreshNumber, number)).priceDia; }
};

struct ShopUtilityProductRecord
{
    int id = 0;
    std::string productName;
    int priceDia = 0;
    int limit = 0;
    std::string bannerPath;
    UtilityPuroductKind productKind{};
    int param1 = 0;  ///< what one of it adds
    FIELDS(ShopUtilityProductRecord, id, productName, priceDia, limit, bannerPath, productKind, param1)
};

class ShopUtilityProductMaster : public Table<ShopUtilityProductMaster, int, ShopUtilityProductRecord>
{
public:
    static constexpr std::string_view FileName = "ShopUtilityProductData";
};

/// A gift for having bought so much paid currency.
struct ShopDiaPresentRecord
{
    int id = 0;
    int diaPaid = 0;
    std::string title;
    std::string bannerPath;
    ItemContainerType itemType{};
    int itemId = 0;
    int amount = 0;
    FIELDS(ShopDiaPresentRecord, id, diaPaid, title, bannerPath, itemType, itemId, amount)
};

class ShopDiaPresentMaster : public Table<ShopDiaPresentMaster, int, ShopDiaPresentRecord>
{
public:
    static constexpr std::string_view FileName = "ShopDiaPresentData";
};

struct ShopRecommendProductRecord : Period
{
    int id = 0;
    BillingProductKind category{};
    int productId = 0;
    std::string banner;
    int disps = 0;
    FIELDS(ShopRecommendProductRecord, id, category, productId, banner, disps, startDate, endDate)
};

class ShopRecommendProductMaster : public Table<ShopRecommendProductMaster, int, ShopRecommendProductRecord>
{
public:
    static constexpr std::string_view FileName = "ShopRecommendProductData";
};

/// What the shop's keeper says.
struct ShopMessageRecord : Period
{
    int id = 0;
    ShopMessageKind kind{};
    std::string text;
    int voice = 0;
    int eventId = 0;
    FIELDS(ShopMessageRecord, id, kind, startDate, endDate, text, voice, eventId)
};

class ShopMessageMaster : public Table<ShopMessageMaster, int, ShopMessageRecord>
{
public:
    static constexpr std::string_view FileName = "ShopMessageData";

    static Rows GetWellcomMessage(DateTime now) { return GetMessages(now, ShopMessageKind::Welcome); }
    static Rows GetMessages(DateTime now, ShopMessageKind kind)
    {
        return Where([=](Record const& row) { return row.kind == kind && row.StartDate() <= now && now < row.EndDate(); });
    }
    static Rows GetEventMessages(DateTime now, ShopMessageKind kind, int eventId)
    {
        auto rows = GetMessages(now, kind);
        std::erase_if(rows, [=](auto const* row) { return row->eventId != eventId; });
        return rows;
    }
};

}
