// What each tab of the shop shows: the server's line-up with what the player has bought. Nothing here is kept.
#pragma once

#include "data/ShopTabType.h"
#include "data/runtime/ItemContainer.h"
#include "master/shop/Billing.h"

namespace data::rt {

template <class Record>
struct ShopProduct
{
    Record const& master;
    int times = 0;  ///< bought so far
};

struct ShopSubscription
{
    Master::ShopSubscriptionProductRecord const& master;
    bool underContract = false;
};

struct ShopDiaPresent
{
    Master::ShopDiaPresentRecord const& master;
    int status = 0;  ///< as in the record. Only one at a time can be received.
    DateTime acquiredDate;
};

/// One of the four places for recommended products: what it sells, wherever that is sold.
struct ShopRecommend
{
    Master::ShopRecommendProductRecord const* master = nullptr;
    std::string productName;
    BillingType billingType{};
    int price = 0;
    int purchaseLimit = 0;
    int times = 0;
    std::vector<ItemContainer> items;
};

namespace ShopProducts {

/// One that follows another takes its place once that has been bought.
std::vector<ShopProduct<Master::BillingItemRecord>> Dia();
std::vector<ShopProduct<Master::ShopPackProductRecord>> Packs(bool isSpecial);
std::vector<ShopSubscription> Subscriptions();
std::vector<ShopProduct<Master::ShopPointProductRecord>> ForPoints();
std::vector<ShopProduct<Master::ShopMoneyProductRecord>> ForMoney();
std::vector<ShopProduct<Master::ShopUtilityProductRecord>> Utilities();
std::vector<ShopDiaPresent> DiaPresents();
std::array<ShopRecommend, 4> Recommended();

std::vector<ItemContainer> ItemsOf(Master::ShopPackProductRecord const& pack);

/// It is no longer sold. One without an end always is.
bool IsOver(Master::ShopPackProductRecord const& pack);
/// The player can't buy it again, or nobody can.
bool IsSoldOut(ShopProduct<Master::ShopPackProductRecord> const& pack);

/// Whether a tab has something that the player has not seen there, and that he has seen it now.
bool CheckUpdate(ShopTabType tab);
void ClearUpdate(ShopTabType tab);
bool HasNews();

}

}
