#include "scenes/exchange/ExchangeShopBuyWindow.h"

#include "api/Api.h"
#include "api/ShopApi.h"
#include "app/window/WindowUtility.h"
#include "data/guide/Owned.h"
#include "data/system/ServerClock.h"

namespace ziz {

CONTENT_COMPONENT(ExchangeShopBuyWindow)

/// Whoever has a few of the fragments hears which ones are meant.
static std::string LackOf(data::rt::ItemContainer const& price)
{
    if (price.itemType != ItemContainerType::Item)
        return "ポイント";
    return data::rt::OwnedNumber(price) > 0 ? price.Name() : "機体の汎用欠片";
}

void ExchangeShopBuyWindow::Prepare(data::rt::ExchangeOffer const& wanted)
{
    constexpr int mostAtOnce = 99;
    offer = wanted;
    titleText->SetText(offer.name);
    description->SetText(offer.goods.Description());
    haveNumText->SetText(fmt::to_string(data::rt::OwnedNumber(offer.goods)));
    item->Show(offer.goods);
    auto const left = offer.Left();
    limitText->SetText(left ? fmt::format("あと{}回", *left) : "");
    zizSlider->Initialize(1, std::max(left.value_or(mostAtOnce), 1), 1, [this] { ShowPrice(); });
}

data::rt::ItemContainer ExchangeShopBuyWindow::Total() const
{
    auto total = offer.price;
    total.amount *= zizSlider->SliderValue();
    return total;
}

void ExchangeShopBuyWindow::ShowPrice()
{
    buyNumText->SetText(fmt::format("{}回", zizSlider->SliderValue()));
    price->Show(Total());
}

void ExchangeShopBuyWindow::OnPressed(WindowResult code)
{
    if (code == WindowResult::Ok)
        Exchange().EndWith(Token()).Forget();
    else
        GeneralWindow::OnPressed(code);
}

/// Only what is really sent sounds like a yes.
SEType ExchangeShopBuyWindow::ButtonSE(WindowResult code) const
{
    return code == WindowResult::Ok ? SEType::None : GeneralWindow::ButtonSE(code);
}

Task<> ExchangeShopBuyWindow::Exchange()
{
    WindowWork const work(*this);
    if (offer.end <= ServerClock::NetworkDate())
    {
        std::string const why = offer.eventId > 0 ? EventIsOver : "この商品は購入可能期間外です。\n再度ログインして商品を更新してください。";
        co_await WindowUtility::Tell(why);
        co_return GeneralWindow::OnPressed(WindowResult::Fatal);
    }
    if (data::rt::Shortage(Total()) > 0)
    {
        GeneralWindow::OnPressed(WindowResult::Cancel);
        co_return WindowUtility::Tell(LackOf(Total()) + "が不足しているため交換できません。").Forget();
    }
    SoundUtility::PlaySE(GeneralWindow::ButtonSE(WindowResult::Ok));
    bool const isOwnedPilot = data::rt::IsOwnedPilot(offer.goods);
    auto& api = Api<ShopApi>();
    int const count = zizSlider->SliderValue();
    auto const sent = offer.eventId > 0 ? api.EventShopPurchase(offer.id, count) : api.ShopPointPurchase(offer.id, count);
    auto const reply = co_await sent;
    if (!reply)
        co_return GeneralWindow::OnPressed(WindowResult::Cancel);
    if (reply->box)
        co_await WindowUtility::Show(Notice::PossessionLimit);
    if (!isOwnedPilot)
        result.received = reply->item;
    else
        co_await WindowUtility::Tell("既に所持している操縦士のため、\n欠片に交換されました");
    GeneralWindow::OnPressed(WindowResult::Ok);
}

}
