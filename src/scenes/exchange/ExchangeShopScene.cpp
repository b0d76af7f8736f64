#include "scenes/exchange/ExchangeShopScene.h"

#include "api/Api.h"
#include "api/ModeApi.h"
#include "api/SyncApi.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/RecycleZURSceneArgument.h"
#include "app/sound/Sound.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/runtime/PlayerChanges.h"
#include "data/system/ServerClock.h"
#include "framework/assets/ExternalResources.h"
#include "master/character/Sound.h"
#include "master/event/Event.h"
#include "scenes/exchange/ExchangeShopBuyWindow.h"
#include "ui/window/ReceivedWindows.h"
#include "utility/Time.h"

namespace ziz {

CONTENT_COMPONENT(ExchangeItem)

namespace {

struct ShopKind
{
    int helpId;
    ShopMessageKind welcome, smallTalk;
};

constexpr ShopKind ForPoints{190, ShopMessageKind::ExchangeWelcome, ShopMessageKind::Exchange};
constexpr ShopKind ForFragments{191, ShopMessageKind::MultipurposeWelcome, ShopMessageKind::Multipurpose};
constexpr ShopKind OfEvent{230, ShopMessageKind::EventWelcome, ShopMessageKind::Event};

constexpr int pointShopId = 1, fragmentShopId = 2;  ///< which have tabs

std::string LeftText(data::rt::ExchangeOffer const& offer)
{
    auto const left = offer.Left();
    if (!left)
        return "∞";
    auto const span = offer.resetType == ResetType::Daily ? "本日" : offer.resetType == ResetType::Weekly ? "今週" : "";
    return fmt::format("{}あと{}回", span, *left);
}

/// What there is now, and what the player has had of it.
Task<Result> AskFor(int eventId) { return eventId > 0 ? Api<ModeApi>().EventShopInfo() : Api<SyncApi>().ShopPointInfo(); }

}

void ExchangeItem::OnWake()
{
    item->Object().Get<Button>()->Destroy();  // a touch exchanges, a long one tells what it is
    button->onClick.Subscribe(*this, [this] { onWanted.Send(); });
    Object().Get<Button>()->onClick.Subscribe(*this, [this] {
        if (!offer.IsSoldOut())
            onWanted.Send();
    });
}

void ExchangeItem::Show(data::rt::ExchangeOffer const& shown)
{
    offer = shown;
    item->tellsMore = offer.goods.itemType == ItemContainerType::Item;
    item->Show(offer.goods);
    textName->SetText(offer.name);
    textRestCount->SetText(LeftText(offer));
    price->Show(offer.price);
    soldOut->SetActive(offer.IsSoldOut());
    button->SetActive(!offer.IsSoldOut());
}

void ExchangeShopView::Open(ExchangeShopSceneArgument const& argument)
{
    eventId = argument.eventId;
    refresh = data::rt::NextPointRefresh();
    shopNPC->Keep(eventId);

    eventShop->SetActive(eventId > 0);
    scroll->SetActive(eventId == 0);
    eventScroll->SetActive(eventId > 0);
    pointItemButton->onValueChanged.Subscribe(*this, [this](bool isOn) {
        Choose(!isOn, isOn ? pointShopId : fragmentShopId);
        Greet();
    });
    fragmentExchangeButton->onClick.Subscribe(*this, [this] {
        Leave();
        RecycleZURSceneArgument way;
        way.fromScene = Scenes::ExchangeShop_ExchangeShop;
        SceneManager::OpenAbove(std::move(way));
    });
    if (auto const* event = Master::EventMaster::GetById(eventId))
    {
        eventName->SetText(Master::OrDefault(Master::EventShopMaster::GetByEventId(eventId)).title);
        dateText->SetText(fmt::format("{:%Y-%m-%d}", event->ShopEndDate()));
        timeText->SetText(fmt::format("{:%H:%M:%S}", event->ShopEndDate()));
        ExternalResources::Show(place, Master::OrDefault(Master::EventIllustSetMaster::GetById(event->illustSetId)).backgroundImage).Forget();
    }

    offers->onNewRow = eventOffers->onNewRow = [this](ExchangeItem& row) {
        row.onWanted.Subscribe(*this, [this, &row] { Exchange(row.offer).EndWith(Token()).Forget(); });
    };
    PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts) { ShowOffers(); });
    Begin(argument);
}

void ExchangeShopView::Begin(ExchangeShopSceneArgument const& argument)
{
    bool const startsWithFragments = argument.tabId > 1;
    (startsWithFragments ? multiPurposeFragmentButton : pointItemButton)->SetIsOnWithoutNotify(true);
    Choose(startsWithFragments, argument.bannerId > 0 ? argument.bannerId : startsWithFragments ? fragmentShopId : pointShopId);
    pointShop->SetActive(eventId == 0 && bannerId <= fragmentShopId);
}

void ExchangeShopView::Greet()
{
    auto const& kind = eventId > 0 ? OfEvent : isForFragments ? ForFragments : ForPoints;
    header->helpId = kind.helpId;
    shopNPC->smallTalk = kind.smallTalk;
    shopNPC->Remark(kind.welcome);
}

void ExchangeShopView::Choose(bool wantsFragments, int wantedBanner)
{
    isForFragments = wantsFragments;
    bannerId = wantedBanner;
    ShowOffers();
    (eventId > 0 ? eventScroll : scroll)->SetHorizontalPosition(0);
}

void ExchangeShopView::ShowOffers()
{
    auto shown = eventId > 0 ? data::rt::OffersOfEvent(eventId) : data::rt::OffersOfShop(bannerId);
    std::vector<data::rt::ItemContainer> currencies;
    for (auto const& offer : shown)
        if (std::ranges::none_of(currencies, [&](auto const& one) { return one.itemType == offer.price.itemType && one.itemId == offer.price.itemId; }))
            currencies.push_back(offer.price);
    header->ShowPurse(std::move(currencies));
    if (isForFragments)
        std::erase_if(shown, &data::rt::ExchangeOffer::IsSoldOut);
    (eventId > 0 ? eventOffers : offers)->Show(shown);
}

Task<> ExchangeShopView::ShowAnew()
{
    co_await AskFor(eventId);
    refresh = data::rt::NextPointRefresh();
    ShowOffers();
    (eventId > 0 ? eventScroll : scroll)->SetHorizontalPosition(0);
}

Task<> ExchangeShopView::UpdateLineup()
{
    auto const answer = co_await DialogManager::Open<AttentionMessageType1Window>("アイテムが更新されます。");
    if (answer != WindowResult::Ok)
        co_return;
    co_await DialogManager::Open<MomentaryMessageWindow>("更新完了");
    co_await ShowAnew();
}

void ExchangeShopView::OnUpdate() { textRestTime->SetText(CountdownText(refresh - ServerClock::NetworkDate())); }

Task<> ExchangeShopView::Exchange(data::rt::ExchangeOffer offer)
{
    if (eventId > 0 && offer.end < ServerClock::NetworkDate())
    {
        co_await WindowUtility::Tell(ExchangeShopBuyWindow::EventIsOver);
        co_return;
    }
    auto const answer = co_await DialogManager::Open<ExchangeShopBuyWindow>(offer);
    if (auto const& notice = answer.data.notice; !notice.empty())
    {
        co_await WindowUtility::Tell(notice);
        if (answer.code == WindowResult::Ok || notice == ExchangeShopBuyWindow::SaleIsOver)
            co_await ShowAnew();
        co_return;
    }
    if (answer.code != WindowResult::Ok)
        co_return;
    co_await ShowReceived(answer.data.received);
    co_await DialogManager::Open<MomentaryMessageWindow>(MomentaryMessageWindow::ExchangeCompleted);
}

Task<> ExchangeShopScene::Prepare(bool)
{
    SoundUtility::PlayBGM(BGMType::Shop);
    if (auto const* bell = Master::SoundMaster::First(&Master::SoundRecord::cueName, "se_system_049"))
        Sound::Se(bell->id);
    co_await AskFor(Argument().eventId);
    view = LoadTemplate<ExchangeShopView>("exchange/Shop", Object());
    view->Open(Argument());
}

Task<> ExchangeShopScene::OnTransition()
{
    view->Begin(Argument());
    co_return;
}

void ExchangeShopScene::Enter(bool) { view->Greet(); }

Task<> ExchangeShopScene::Leave()
{
    if (view)
        view->Leave();
    co_return;
}

}
