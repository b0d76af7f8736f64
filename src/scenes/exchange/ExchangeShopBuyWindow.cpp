#include "scenes/exchange/ExchangeShopBuyWindow.h"

#include "api/Api.h"
#include "api/ShopApi.h"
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
    haveNumText->SetText(fmt::to_string(data::rt::OwnedNumber(offer.goods)));
    item->Show(offer.goods);
    auto const left = offer.Left();
    limitText->SetText(left ? fmt::format("あと {}", *left) : "");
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

std::string ExchangeShopBuyWindow::Refusal() const
{
    auto const now = ServerClock::NetworkDate();
    if (offer.eventId == 0 && offer.end <= now)
        return SaleIsOver;
    if (data::rt::Shortage(Total()) > 0)
        return LackOf(Total()) + "が不足しているため交換できません。";
    return offer.eventId > 0 && offer.end < now ? EventIsOver : "";
}

Task<> ExchangeShopBuyWindow::Exchange()
{
    WindowWork const work(*this);
    result.notice = Refusal();
    if (!result.notice.empty())
        co_return GeneralWindow::OnPressed(WindowResult::Fatal);
    SoundUtility::PlaySE(GeneralWindow::ButtonSE(WindowResult::Ok));
    bool const isOwnedPilot = data::rt::IsOwnedPilot(offer.goods);
    auto& api = Api<ShopApi>();
    int const count = zizSlider->SliderValue();
    auto const sent = offer.eventId > 0 ? api.EventShopPurchase(offer.id, count) : api.ShopPointPurchase(offer.id, count);
    auto const reply = co_await sent;
    if (!reply)
        co_return GeneralWindow::OnPressed(WindowResult::Cancel);
    if (isOwnedPilot)
        result.notice = "既に所持している操縦士のため、\n欠片に交換されました";
    else
        result.received = reply->item;
    GeneralWindow::OnPressed(WindowResult::Ok);
}

}
