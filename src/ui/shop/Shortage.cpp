#include "ui/shop/Shortage.h"

#include "app/scene/Ways.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/guide/Owned.h"
#include "data/runtime/RuntimeData.h"
#include "ui/shop/MoneyWindow.h"
#include "utility/Numbers.h"

namespace ziz {

CONTENT_COMPONENT(IngotsShortWindow)

void IngotsShortWindow::Prepare(int64_t needed)
{
    showSeType = SEType::Warning;
    int64_t const owned = RuntimeData::Instance()->userStatus.Dia();
    textDiaCount->SetText(GroupDigits(owned));
    missing->SetText(needed > owned ? fmt::format("あと{}個", GroupDigits(needed - owned)) : "");
}

void IngotsShortWindow::OnPressed(WindowResult code)
{
    GeneralWindow::OnPressed(code);
    if (code == WindowResult::Ok)
        Ways::Shop(ShopTabType::Diamond);
}

Task<bool> CanPay(data::rt::ItemContainer price)
{
    if (data::rt::Shortage(price) == 0)
        co_return true;
    if (price.itemType == ItemContainerType::Dia || price.itemType == ItemContainerType::DiaPaid)
    {
        int64_t const needed = RuntimeData::Instance()->userStatus.Dia() + data::rt::Shortage(price);  // free ones may not do
        co_await DialogManager::Open<IngotsShortWindow>(needed);
        co_return false;
    }
    if (price.itemType != ItemContainerType::Money)
    {
        auto const text = price.Name() + "が足りません。";
        co_await WindowUtility::Tell(text);
        co_return false;
    }
    constexpr auto question = "資金が不足しております。\n資金を購入しますか？";
    auto const wantsMore = co_await DialogManager::Open<AttentionMessageType2Window>(question);
    if (wantsMore == WindowResult::Ok)
        co_await DialogManager::Open<MoneyWindow>();
    co_return data::rt::Shortage(price) == 0;
}

}
