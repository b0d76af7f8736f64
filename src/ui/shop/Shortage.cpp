#include "ui/shop/Shortage.h"

#include "app/scene/Ways.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/guide/Owned.h"
#include "ui/shop/ItemsShortWindow.h"
#include "ui/shop/MoneyWindow.h"

namespace ziz {

CONTENT_COMPONENT(IngotsShortWindow)

void IngotsShortWindow::Prepare(data::rt::ItemContainer price)
{
    showSeType = SEType::Warning;
    caption->SetText(price.itemType == ItemContainerType::DiaPaid ? "有償の所持数" : "所持数");
    textDiaCount->SetText(fmt::to_string(data::rt::OwnedNumber(price)));
}

void IngotsShortWindow::OnPressed(WindowResult code)
{
    GeneralWindow::OnPressed(code);
    if (code == WindowResult::Ok)
        Ways::Shop(ShopTabType::Diamond);
}

/// What pays for draws comes in packs.
static Task<> OfferPacks(data::rt::ItemContainer price)
{
    auto const lack = price.Name() + "が足りません。";
    std::vector<std::string> const labels{"ショップへ", "やめる"};
    auto const answer = co_await DialogManager::Open<GeneralPurposeWindow>(lack, labels);
    if (answer == WindowResult::Ok)
        Ways::Shop(ShopTabType::SpecialPack);
}

/// What can't be bought on the spot.
static Task<> TellShortage(data::rt::ItemContainer price)
{
    if (price.itemType == ItemContainerType::Dia || price.itemType == ItemContainerType::DiaPaid)
        co_await DialogManager::Open<IngotsShortWindow>(price);
    else if (auto const* item = price.Item(); price.itemType == ItemContainerType::ZurPoint || (item && item->itemKind == ItemKind::GachaTicket))
        co_await OfferPacks(price);
    else if (price.itemType == ItemContainerType::Item)
    {
        std::vector const needed{price};
        std::string const message = "以下のアイテムが不足しています。";
        co_await DialogManager::Open<ItemsShortWindow>(needed, message);
    }
    else
    {
        auto const text = price.Name() + "が足りません。";
        co_await WindowUtility::Tell(text);
    }
}

Task<bool> CanPay(data::rt::ItemContainer price)
{
    if (data::rt::Shortage(price) == 0)
        co_return true;
    if (price.itemType != ItemContainerType::Money)
    {
        co_await TellShortage(price);
        co_return false;
    }
    constexpr auto question = "資金が不足しております。\n資金を購入しますか？";
    auto const wantsMore = co_await DialogManager::Open<AttentionMessageType2Window>(question);
    if (wantsMore == WindowResult::Ok)
        co_await BuyMoney();
    co_return false;
}

Task<bool> CanPayAll(std::vector<data::rt::ItemContainer> price, std::string refusal)
{
    auto const isMissing = [](auto const& thing) { return thing.itemType == ItemContainerType::Item && data::rt::Shortage(thing) > 0; };
    if (std::ranges::any_of(price, isMissing))
    {
        co_await DialogManager::Open<ItemsShortWindow>(price, refusal);
        co_return false;
    }
    for (auto const& thing : price)
    {
        bool const canPay = co_await CanPay(thing);
        if (!canPay)
            co_return false;
    }
    co_return true;
}

}
