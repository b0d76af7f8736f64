#include "api/ShopApi.h"

#include "api/SyncRecords.h"
#include "data/runtime/RuntimeData.h"
#include "data/tracking/AttributionManager.h"
#include "data/tracking/EngagementManager.h"
#include "master/event/Event.h"
#include "master/shop/Billing.h"
#include "platform/Log.h"

namespace ziz {

namespace {

constexpr std::string_view diaPath = "shop/billing/purchase", packPath = "shop/pack/purchase", subscriptionPath = "shop/subscription/purchase";

Reply<SHOP_PURCHASE_RES> Failed(ResultCode code, std::string error)
{
    return {Result::Refused(code, std::move(error)), nullptr};
}

}

template <class Product>
ShopApi::Order ShopApi::OrderOf(Product const& product, std::string_view path)
{
    return {product.Sku(), std::string(path), product.id, product.productId, product.price};
}

std::optional<ShopApi::Order> ShopApi::FindOrder(std::string_view sku)
{
    if (auto const* dia = Master::BillingItemMaster::GetBySku(sku))
        return OrderOf(*dia, diaPath);
    if (auto const* pack = Master::ShopPackProductMaster::GetBySku(sku))
        return OrderOf(*pack, packPath);
    if (auto const* subscription = Master::ShopSubscriptionProductMaster::GetBySku(sku))
        return OrderOf(*subscription, subscriptionPath);
    return std::nullopt;
}

void ShopApi::TellOfPurchase(Order const& order, std::string receipt)
{
    Tracking::AttributionManager::Instance().PurchaseFinish(std::move(receipt), order.yen);
    auto& engagement = Tracking::EngagementManager::Instance();
    engagement.Bought(order.sku);
    if (order.path == packPath)
        engagement.SetUserProfile("is_pack_purchase", true);
}

ShopApi::Purchase ShopApi::Redeem(Order order, std::string receipt, bool isRetry)
{
    // What stays pending in the store is asked for on the way home: its refusal must not lead away from there.
    unsigned const flags = BringsChanges | (isRetry ? TakesRefusals : Usual);
    if (order.path == diaPath)
        return Send<SHOP_PURCHASE_RES>(order.path, SHOP_BILLING_PURCHASE_REQ{order.id, std::move(receipt), isRetry}, flags);
    if (order.path == packPath)
        return Send<SHOP_PURCHASE_RES>(order.path, SHOP_PACK_PURCHASE_REQ{order.id, std::move(receipt), isRetry}, flags);
    return Send<SHOP_PURCHASE_RES>(order.path, SHOP_SUBSCRIPTION_PURCHASE_REQ{order.productId, std::move(receipt), isRetry}, flags);
}

/// The purchase stays pending in the store until the server has given the goods, so that they can't be lost on the way.
ShopApi::Purchase ShopApi::BuyInStore(Order order)
{
    auto& store = PhoneStore::Instance();
    auto answer = co_await store.PurchaseProduct(order.sku);
    if (answer.outcome == PhoneStore::Outcome::Cancel)
        co_return Failed(ResultCode::Cancel, "購入キャンセル");
    if (answer.outcome == PhoneStore::Outcome::Error)
        co_return Failed(ResultCode::Fatal, fmt::format("{} : {}", answer.error, order.sku));

    auto reply = co_await Redeem(order, answer.receipt, false);
    if (!reply)
        co_return reply;
    if (reply->receiptResult != SHOP_PURCHASE_RES::ReceiptOk)
    {
        store.Refund(order.sku);
        co_return Failed(ResultCode::Fatal, "レシート検証エラー");
    }
    if (store.ConsumeProduct(order.sku))
        TellOfPurchase(order, std::move(answer.receipt));
    else
        LogWarning("レシート消費エラー : {}. It is confirmed with the next restore.", order.sku);
    co_return reply;
}

ShopApi::Purchase ShopApi::ShopDiaPurchase(int billingItemId)
{
    auto const* product = Master::BillingItemMaster::GetById(billingItemId);
    if (!product)
        co_return Failed(ResultCode::Fatal, "????");
    auto order = OrderOf(*product, diaPath);
    co_return co_await BuyInStore(std::move(order));
}

ShopApi::Purchase ShopApi::ShopPackPurchase(int productId)
{
    auto const* product = Master::ShopPackProductMaster::GetById(productId);
    if (!product)
        co_return Failed(ResultCode::Fatal, "????");
    auto order = OrderOf(*product, packPath);
    std::string const noReceipt;
    auto purchase = product->billingType == BillingType::Store ? BuyInStore(std::move(order)) : Redeem(std::move(order), noReceipt, false);
    co_return co_await purchase;
}

ShopApi::Purchase ShopApi::ShopSubscriptionPurchase(int productId)
{
    auto const* product = Master::ShopSubscriptionProductMaster::GetById(productId);
    if (!product)
        co_return Failed(ResultCode::Fatal, "????");
    auto order = OrderOf(*product, subscriptionPath);
    co_return co_await BuyInStore(std::move(order));
}

Task<bool> ShopApi::restorePurchase()
{
    Log("RestoreProducts");
    bool isRestored = false;
    auto& store = PhoneStore::Instance();
    for (auto const& pending : std::vector(store.PendingPurchases()))
    {
        auto order = FindOrder(pending.sku);
        if (!order)
            continue;
        auto reply = co_await Redeem(*order, pending.receipt, true);
        if (!reply)
            continue;
        if (reply->receiptResult != SHOP_PURCHASE_RES::ReceiptOk)
        {
            store.Refund(pending.sku);
            continue;
        }
        isRestored = true;
        if (store.ConsumeProduct(pending.sku))
            TellOfPurchase(*order, pending.receipt);
    }
    co_return isRestored;
}

Task<Reply<SHOP_ITEM_PURCHASE_RES>> ShopApi::ShopDiaPresent(int presentId)
{
    return Send<SHOP_ITEM_PURCHASE_RES>("shop/dia/present/receive", SHOP_DIA_PRESENT_PURCHASE_REQ{presentId}, BringsChanges);
}

Task<Reply<SHOP_ITEM_PURCHASE_RES>> ShopApi::ShopPointPurchase(int productId, int amount)
{
    return Send<SHOP_ITEM_PURCHASE_RES>("shop/point/purchase", SHOP_PRODUCT_PURCHASE_REQ{productId, amount}, BringsChanges);
}

Task<Reply<SHOP_ITEM_PURCHASE_RES>> ShopApi::ShopMoneyPurchase(int productId, int amount)
{
    return Send<SHOP_ITEM_PURCHASE_RES>("shop/money/purchase", SHOP_PRODUCT_PURCHASE_REQ{productId, amount}, BringsChanges);
}

Task<Result> ShopApi::ShopUtilityPurchase(int productId, int times)
{
    SHOP_UTILITY_PURCHASE_REQ request{productId, times};
    auto reply = co_await Send<ChangedRecords>("shop/utility/purchase", request, BringsChanges);
    co_return reply.result;
}

Task<Result> ShopApi::ShopAlmightyTicketPurchase(int amount)
{
    SHOP_ALMIGHTYTICKET_PURCHASE_REQ request{amount};
    auto reply = co_await Send<ChangedRecords>("shop/almighty/purchase", request, BringsChanges);
    co_return reply.result;
}

Task<Result> ShopApi::ShopMoneyRefresh()
{
    auto const& status = RuntimeData::Instance()->userStatus;
    int const count = status->shopMoneyRefreshCount;
    if (status.Dia() < Master::ShopMoneyRefreshPriceMaster::GetPrice(count + 1))
        co_return Result::Refused(ResultCode::NotEnoughDia);
    if (Master::LeftToBuy(Master::DiaPricingMaster::Current().shopMoneyRefreshLimit, count) == 0)
        co_return Result::Refused(ResultCode::TimesOfLimit);
    auto reply = co_await Send<ChangedRecords>("shop/money/refresh", BringsChanges);
    if (!reply)
        co_return reply.result;
    co_return co_await ShopMoneyInfo();
}

Task<Reply<SHOP_ITEM_PURCHASE_RES>> ShopApi::EventShopPurchase(int eventShopItemId, int count)
{
    auto const& item = Master::OrDefault(Master::EventShopItemMaster::GetById(eventShopItemId));
    EVENT_SHOP_PURCHASE_REQ request{item.eventId, item.eventShopId, eventShopItemId, count};
    return Send<SHOP_ITEM_PURCHASE_RES>("event/shop/purchase", request, BringsChanges);
}

}
