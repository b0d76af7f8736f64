// What the shops have, and what a player has bought there.
#include "api/SyncRecords.h"
#include "master/shop/Billing.h"
#include "master/shop/Shop.h"
#include "server/Offer.h"
#include "server/operations/Families.h"

namespace server {

namespace {

SHOP_BILLING_INFO_RES Billing(PlayerView const& player)
{
    return {OnOffer<Master::BillingItemMaster>(), player.data.userShopBillingData.data, player.data.userShopDiaPresentData.data};
}

SHOP_PACK_INFO_RES Packs(PlayerView const& player)
{
    return {OnOffer<Master::ShopPackProductMaster>(), OnOffer<Master::ShopPackProductItemMaster>(), player.data.userShopPackData.data};
}

/// Both shops are refilled with the next game day.
SHOP_MONEY_INFO_RES ForMoney(PlayerView const& player)
{
    return {OnOffer<Master::ShopMoneyProductMaster>(), player.data.userShopMoneyData.data};
}

SHOP_POINT_INFO_RES ForPoints(PlayerView const& player)
{
    return {OnOffer<Master::ShopPointProductMaster>(), player.data.userShopPointPurchaseData.data};
}

SHOP_SUBSCRIPTION_INFO_RES Subscriptions(PlayerView const& player)
{
    return {OnOffer<Master::ShopSubscriptionProductMaster>(), player.data.userShopSubscriptionData.data};
}

SHOP_UTILITY_INFO_RES Utilities(PlayerView const& player)
{
    return {OnOffer<Master::ShopUtilityProductMaster>(), player.data.userShopUtilityData.data};
}

}

Operations ShopOperations()
{
    static constexpr Operation operations[] = {
        On<Billing>("shop/billing/info"),
        On<Packs>("shop/pack/info"),
        On<ForMoney>("shop/money/info"),
        On<ForPoints>("shop/point/info"),
        On<Subscriptions>("shop/subscription/info"),
        On<Utilities>("shop/utility/info"),
    };
    return operations;
}

}
