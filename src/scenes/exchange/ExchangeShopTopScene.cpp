#include "scenes/exchange/ExchangeShopTopScene.h"

#include "app/scene/SceneManager.h"
#include "app/scene/argument/ExchangeShopSceneArgument.h"
#include "app/sound/SoundUtility.h"
#include "data/guide/Exchange.h"
#include "data/system/ServerClock.h"
#include "framework/assets/ExternalResources.h"
#include "master/event/Event.h"

namespace ziz {

CONTENT_COMPONENT(ExchangeShopTitle)

namespace {

Master::ShopPointProductRecord const* ProductOf(Master::ExchangeShopBannerRecord const& banner)
{
    return Master::ShopPointProductMaster::First(&Master::ShopPointProductRecord::bannerId, banner.id);
}

/// What pays there. Of type None where nothing is sold.
data::rt::ItemContainer CurrencyOf(Master::ExchangeShopBannerRecord const& banner)
{
    if (auto const* event = Master::EventMaster::GetById(banner.eventId))
        return {ItemContainerType::EventPoint, event->eventPointId1, 0, event->id};
    auto const* product = ProductOf(banner);
    return product ? data::rt::PriceIn(product->billingType, 0, product->billingTypeId) : data::rt::ItemContainer();
}

/// Those that are open now, the most important first.
std::vector<Master::ExchangeShopBannerRecord const*> OpenShops()
{
    auto const now = ServerClock::NetworkDate();
    auto shops = Master::ExchangeShopBannerMaster::Where([now](auto const& row) { return row.StartDate() <= now && now < row.EndDate(); });
    std::ranges::stable_sort(shops, std::greater(), &Master::ExchangeShopBannerRecord::priority);
    return shops;
}

}

void ExchangeShopTitle::OnWake()
{
    button->onClick.Subscribe(*this, [this] { Open(); });
}

void ExchangeShopTitle::Show(Master::ExchangeShopBannerRecord const& banner)
{
    shown = &banner;
    ExternalResources::Show(backGroundImage, banner.banner).Forget();
    constexpr std::chrono::days longest{3650};
    auto const left = banner.EndDate() - ServerClock::NetworkDate();
    period->SetActive(left <= longest);
    dateAlwaysText->SetActive(left > longest);
    remainDayText->SetText(fmt::format("あと{}日", std::chrono::floor<std::chrono::days>(left).count()));
    dateOfEventText->SetText(fmt::format("{:%Y-%m-%d %H:%M}\n   ~ {:%Y-%m-%d %H:%M}", banner.StartDate(), banner.EndDate()));
    auto const currency = CurrencyOf(banner);
    cost->ShowOwned(currency);
    cost->SetActive(currency.itemType != ItemContainerType::None);
}

void ExchangeShopTitle::Open() const
{
    ExchangeShopSceneArgument argument;
    argument.eventId = shown->eventId;
    argument.bannerId = shown->id;
    if (auto const* product = ProductOf(*shown))
        argument.tabId = product->tabid;
    if (argument.eventId == 0 && argument.tabId == 0)
        return;  // it has no goods
    SceneManager::Open(std::move(argument), true);
}

void ExchangeShopTopView::Show() { shops->Show(OpenShops(), [](ExchangeShopTitle& title, auto const* banner) { title.Show(*banner); }); }

Task<> ExchangeShopTopScene::Prepare(bool)
{
    SoundUtility::PlayBGM(BGMType::Shop);
    view = LoadTemplate<ExchangeShopTopView>("exchange/Shops", Object());
    view->Show();
    co_return;
}

}
