// What is sold for real money. A product's name in the phone store is its `Sku`.
#pragma once

#include "framework/settings/Config.h"
#include "master/shop/Shop.h"

namespace ziz::Master {

inline std::string Sku(std::string_view productId)
{
    return fmt::format("{}.{}", Config::skuPrifix, productId);
}

template <class Derived, class Record>
class StoreTable : public Table<Derived, int, Record>
{
public:
    static Record const* GetBySku(std::string_view sku)
    {
        return StoreTable::First([=](Record const& row) { return row.Sku() == sku; });
    }
};

/// Paid currency.
struct BillingItemRecord
{
    int id = 0;
    std::string name;
    std::string subtitle;
    std::string productId;
    BillingProductKind productKind{};
    int diaPaidAmount = 0;
    int diaFreeAmount = 0;
    int bonusMultiply = 0;
    int conditionProductId = 0;  ///< must have been bought before; 0: none
    int price = 0;
    std::string banner, banner2;
    PuchaseLimitKind purchaseLimitKind{};
    int purchaseLimit = 0;
    int bargain = 0, isNew = 0, recommend = 0, popular = 0;

    std::string Sku() const { return Master::Sku(productId); }

    FIELDS(BillingItemRecord, id, name, subtitle, productId, productKind, diaPaidAmount, diaFreeAmount, bonusMultiply,
           conditionProductId, price, banner, banner2, purchaseLimitKind, purchaseLimit, bargain, isNew, recommend, popular)
};

class BillingItemMaster : public StoreTable<BillingItemMaster, BillingItemRecord>
{
public:
    static constexpr std::string_view FileName = "BillingItemList";
};

struct ShopPackProductRecord : Period
{
    int id = 0;
    std::string name;
    std::string subtitle;
    std::string productId;
    BillingProductKind productKind{};
    int packId = 0;
    BillingType billingType{};
    int price = 0;
    int purchaseLimit = 0;
    std::string banner, banner2;
    PuchaseLimitKind purchaseLimitKind{};
    int limitedTime = 0;
    int level = 0;
    int isSpecial = 0;
    int specialTabId = 0;
    int priority = 0;

    std::string Sku() const { return Master::Sku(productId); }
    bool IsOpenAt(int playerLevel) const { return purchaseLimitKind != PuchaseLimitKind::Level || playerLevel >= level; }

    FIELDS(ShopPackProductRecord, id, name, subtitle, productId, productKind, packId, billingType, price, purchaseLimit, banner, banner2,
           purchaseLimitKind, limitedTime, level, isSpecial, specialTabId, priority, startDate, endDate)
};

class ShopPackProductMaster : public StoreTable<ShopPackProductMaster, ShopPackProductRecord>
{
public:
    static constexpr std::string_view FileName = "ShopPackProductData";
    static Rows GetByPurchaseLimitKind(PuchaseLimitKind kind) { return Where(&Record::purchaseLimitKind, kind); }
};

struct ShopPackProductItemRecord
{
    int id = 0;
    int packId = 0;
    std::string name;
    ItemContainerType itemType{};
    int itemId = 0;
    int amount = 0;
    FIELDS(ShopPackProductItemRecord, id, packId, name, itemType, itemId, amount)
};

class ShopPackProductItemMaster : public Table<ShopPackProductItemMaster, int, ShopPackProductItemRecord>
{
public:
    static constexpr std::string_view FileName = "ShopPackProductItemData";
    static Rows GetByPackId(int packId) { return Where(&Record::packId, packId); }
};

struct ShopPackSpecialTabRecord
{
    int id = 0;
    std::string name;
    int displayOrder = 0;  ///< the highest comes first
    FIELDS(ShopPackSpecialTabRecord, id, name, displayOrder)
};

class ShopPackSpecialTabMaster : public Table<ShopPackSpecialTabMaster, int, ShopPackSpecialTabRecord>
{
public:
    static constexpr std::string_view FileName = "ShopPackSpecialTabData";
};

struct ShopSubscriptionProductRecord
{
    int id = 0;
    std::string name;
    std::string productId;
    BillingProductKind productKind{};
    int price = 0;
    int rewardId = 0;
    std::string termsOfService, termsOfServiceAndroid;
    std::string banner;

    std::string Sku() const { return Master::Sku(productId); }

    FIELDS(ShopSubscriptionProductRecord, id, name, productId, productKind, price, rewardId, termsOfService, termsOfServiceAndroid,
           banner)
};

class ShopSubscriptionProductMaster : public StoreTable<ShopSubscriptionProductMaster, ShopSubscriptionProductRecord>
{
public:
    static constexpr std::string_view FileName = "ShopSubscriptionProductData";
};

struct ShopSubscriptionRewardRecord
{
    int id = 0;
    int rewardId = 0;
    ItemContainerType itemType{};
    int itemId = 0;
    int amount = 0;
    FIELDS(ShopSubscriptionRewardRecord, id, rewardId, itemType, itemId, amount)
};

class ShopSubscriptionRewardMaster : public Table<ShopSubscriptionRewardMaster, int, ShopSubscriptionRewardRecord>
{
public:
    static constexpr std::string_view FileName = "ShopSubscriptionRewardData";
};

struct ShopSubscriptionTextRecord
{
    int id = 0;
    std::string benefits;
    std::string notes;
    FIELDS(ShopSubscriptionTextRecord, id, benefits, notes)
};

class ShopSubscriptionTextMaster : public Table<ShopSubscriptionTextMaster, int, ShopSubscriptionTextRecord>
{
public:
    static constexpr std::string_view FileName = "ShopSubscriptionTextData";
};

}
