// What the player can do in the shop.
#include "api/Api.h"
#include "api/PhoneStore.h"
#include "api/ShopApi.h"
#include "app/sound/Sound.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "scenes/shop/ShopBuyWindow.h"
#include "scenes/shop/ShopDiamondBenefits.h"
#include "scenes/shop/ShopRefillWindow.h"
#include "scenes/shop/ShopView.h"
#include "ui/window/ReceivedWindows.h"

namespace ziz {

/// The clerk's thanks are heard, not read.
static void ThankBuyer()
{
    auto const thanks = Master::ShopMessageMaster::GetMessages(ServerClock::NetworkDate(), ShopMessageKind::Purchased);
    if (!thanks.empty())
        Sound::Voice(thanks.front()->voice);
}

Task<> ShopView::Buy(data::rt::ShopOffer offer)
{
    bool const isSold = co_await IsStillSold(offer);
    if (!isSold)
        co_return ShowPages();
    auto const answer = co_await DialogManager::Open<ShopBuyWindow>(offer);
    if (answer.code != WindowResult::Ok)
        co_return;
    ShowPages();
    ThankBuyer();
    co_await ShowReceived(answer.data.received);
    co_await DialogManager::Open<MomentaryMessageWindow>();
    if (answer.data.isInBox)
        co_await WindowUtility::Show(Notice::PossessionLimit);
}

Task<> ShopView::BuyPass(int productId)
{
    auto const offer = data::rt::FindShopOffer(BillingProductKind::Subscription, productId);
    if (!offer)
        co_return;
    auto const purchase = co_await BuyOffer(*offer, 1);
    if (purchase.isDone)
        co_await DialogManager::Open<MomentaryMessageWindow>();
}

Task<> ShopView::Refill()
{
    if (!ShopRefillWindow::IsPossible())
    {
        constexpr auto limit = "<size=40>UPPER LIMIT</size>\n本日の上限に達しました";
        co_await DialogManager::Open<MomentaryMessageWindow>(limit);
        co_return;
    }
    auto const answer = co_await DialogManager::Open<ShopRefillWindow>();
    if (answer != WindowResult::Ok)
        co_return;
    ShowPages();
    constexpr auto done = "<size=40>updated</size>\n更新完了";
    co_await DialogManager::Open<MomentaryMessageWindow>(done);
}

Task<> ShopView::Receive(int presentId)
{
    auto const reply = co_await Api<ShopApi>().ShopDiaPresent(presentId);
    if (!reply)
        co_return;
    ShowPages();
    auto const& present = Master::OrDefault(Master::ShopDiaPresentMaster::GetById(presentId));
    data::rt::ItemContainer const thing(present.itemType, present.itemId, present.amount);
    std::vector const received{thing};
    auto const text = fmt::format("{}を{}個{}。", thing.Name(), thing.amount, reply->box ? "BOXに送りました" : "受け取りました");
    co_await DialogManager::Open<GetItemResultWindow>(received, text);
    if (reply->box)
        co_await WindowUtility::Show(Notice::PossessionLimit);
}

Task<> ShopView::ReceiveNext()
{
    if (int const ready = ShopDiamondBenefits::FirstReady())
        co_await Receive(ready);
}

Task<> ShopView::Restore()
{
    if (PhoneStore::Instance().PendingPurchases().empty())
    {
        co_await DialogManager::OpenError<ConfirmWindowOk>("未決済の購入情報はありません。");
        co_return;
    }
    bool const isRestored = co_await RestorePurchases();
    if (!isRestored)
        co_await DialogManager::OpenError<ConfirmWindowOk>("購入の復元に失敗しました。");
    else
        co_await AskAnew();
}

}
