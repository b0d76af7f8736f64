#include "scenes/shop/ShopPurchase.h"

#include "api/Api.h"
#include "api/ShopApi.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"

namespace ziz {

namespace {

ShopPurchase Outcome(Reply<SHOP_PURCHASE_RES> const& reply) { return {bool(reply), {}, reply && reply->box}; }

std::string WhyNot(Result const& result)
{
    if (result.code == ResultCode::Cancel)
        return "購入を取りやめました。";
    auto const reason = result.response ? ShownCode(result.response->code) : result.error;
    return fmt::format("購入できませんでした。\n時間をおいて、もう一度お試しください。\n<size=34>({})</size>", reason);
}

Task<> TellFailure(Result result) { co_await WindowUtility::Tell(WhyNot(result)); }

/// What the player can buy, as the server sees it now.
Task<> AskAnew(BillingProductKind kind)
{
    auto& api = Api<ShopApi>();
    if (kind == BillingProductKind::Dia)
        co_await api.ShopBillingInfo();
    else if (kind == BillingProductKind::Pack)
        co_await api.ShopPackInfo();
    else
        co_await api.ShopSubscriptionInfo();
}

/// With real money nothing can be refused once it is paid: all that speaks against it has to be known before.
Task<bool> MayPay(data::rt::ShopOffer offer)
{
    bool const isRestored = co_await RestorePurchases();
    if (isRestored)
        co_return false;  // it may have been this one, and nobody pays twice by mistake
    co_await AskAnew(offer.kind);
    co_return co_await IsStillSold(std::move(offer));
}

Task<ShopPurchase> BuyInStore(data::rt::ShopOffer offer)
{
    bool const mayPay = co_await MayPay(offer);
    if (!mayPay)
        co_return ShopPurchase();
    auto& api = Api<ShopApi>();
    auto purchase = offer.kind == BillingProductKind::Dia    ? api.ShopDiaPurchase(offer.id)
                    : offer.kind == BillingProductKind::Pack ? api.ShopPackPurchase(offer.id)
                                                             : api.ShopSubscriptionPurchase(offer.id);
    auto const reply = co_await purchase;
    if (!reply)
        co_await TellFailure(reply.result);
    auto outcome = Outcome(reply);
    outcome.isInBox &= offer.kind != BillingProductKind::Subscription;  // what a pass brings always comes there
    co_return outcome;
}

}

Task<bool> IsStillSold(data::rt::ShopOffer offer)
{
    auto const now = data::rt::FindShopOffer(offer.kind, offer.id);
    if (now && now->barred.empty())
        co_return true;
    co_await WindowUtility::Tell("該当する商品の販売期間が終了したため\n購入することができませんでした。");
    co_return false;
}

Task<ShopPurchase> BuyOffer(data::rt::ShopOffer offer, int count)
{
    if (offer.yen > 0)
        co_return co_await BuyInStore(offer);
    auto& api = Api<ShopApi>();
    if (offer.kind == BillingProductKind::Utility)
    {
        auto const result = co_await api.ShopUtilityPurchase(offer.id, count);
        co_return ShopPurchase{bool(result), {}, false};
    }
    if (offer.kind == BillingProductKind::Money)
    {
        auto const reply = co_await api.ShopMoneyPurchase(offer.id, count);
        if (!reply)
            co_return ShopPurchase();
        co_return ShopPurchase{true, reply->item, reply->box};
    }
    auto const reply = co_await api.ShopPackPurchase(offer.id);
    co_return Outcome(reply);
}

Task<bool> RestorePurchases()
{
    if (PhoneStore::Instance().PendingPurchases().empty())
        co_return false;
    bool const isRestored = co_await Api<ShopApi>().restorePurchase();
    if (isRestored)
        co_await DialogManager::Open<ConfirmWindowOk>("購入を復元しました。");
    co_return isRestored;
}

}
