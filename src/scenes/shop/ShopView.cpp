#include "scenes/shop/ShopView.h"

#include "api/Api.h"
#include "api/ShopApi.h"
#include "app/scene/Ways.h"
#include "app/window/DialogManager.h"
#include "data/runtime/PlayerChanges.h"
#include "data/user/UserData.h"
#include "platform/ui/LayoutElement.h"
#include "scenes/shop/ShopDiamondBenefits.h"
#include "scenes/shop/ShopPurchase.h"
#include "ui/page/PageWindow.h"
#include "utility/Time.h"

namespace ziz {

CONTENT_COMPONENT(ShopView)

namespace {

struct TabKind
{
    int helpId;
    ShopMessageKind smallTalk;
    bool liesDown;  ///< its goods are sets, which want a banner
};

TabKind const& KindOf(ShopTabType tab)
{
    static constexpr TabKind kinds[] = {{180, ShopMessageKind::Recommend, true}, {181, ShopMessageKind::Dia, false}, {182, ShopMessageKind::Pack, true},
                                        {187, ShopMessageKind::Pack, true},      {184, ShopMessageKind::Utility, false}, {185, ShopMessageKind::Money, false},
                                        {186, ShopMessageKind::Subscription, true}};
    return kinds[size_t(tab)];
}

bool IsAboveMap() { return SceneManager::Instance().IsSceneLoaded(Scenes::Simulation); }

}

void ShopView::OnWake()
{
    header->onBack.Subscribe(*this, [this] { GoBack(); });
    changeButton->onClick.Subscribe(*this, [this] {
        showsPresents = !showsPresents;
        ScrollToStart();
        ShowOffers();
    });
    updateLimitButton->onClick.Subscribe(*this, [this] { Refill().EndWith(Token()).Forget(); });
    restoreButton->onClick.Subscribe(*this, [this] { Restore().EndWith(Token()).Forget(); });
    lawButton->onClick.Subscribe(*this, [] { DialogManager::Open<PageWindow>("特定商取引法、資金決済法に基づく表示", "trade_law.html").Forget(); });
    termsOfServiceButton->onClick.Subscribe(*this, [] { DialogManager::Open<PageWindow>("情報", "pass_terms.html").Forget(); });
}

void ShopView::Open(ShopSceneArgument const& argument)
{
    auto const sell = [this](ShopCell& cell) { cell.onWanted.Subscribe(*this, [this, &cell] { Buy(cell.offer).EndWith(Token()).Forget(); }); };
    products->onNewRow = banners->onNewRow = sell;
    std::ranges::for_each(place, [&](auto const& cell) { sell(*cell); });
    presents->onNewRow = [this](ShopPresentCell& cell) {
        cell.receiveButton->onClick.Subscribe(*this, [this, &cell] { Receive(cell.id).EndWith(Token()).Forget(); });
    };
    shopNPC->Keep();
    shopNPC->onTouch.Subscribe(*this, [this] {
        if (showsPresents)
            ReceiveNext().EndWith(Token()).Forget();
    });
    wantedProduct = argument.productId;
    tabController->Initialize(int(argument.tabType), [this](int chosen, int previous) { ChooseTab(ShopTabType(chosen), previous); });
    PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts) { ShowPages(); });
}

void ShopView::Enter()
{
    shopNPC->Remark(ShopMessageKind::Welcome);
    AskAnew().EndWith(Token()).Forget();
}

Task<> ShopView::AskAnew()
{
    co_await RestorePurchases();
    auto& api = Api<ShopApi>();
    co_await api.UserInfo();
    co_await api.ShopBillingInfo();
    co_await api.ShopPackInfo();
    co_await api.ShopUtilityInfo();
    co_await api.ShopMoneyInfo();
    co_await api.ShopSubscriptionInfo();
    ShowPages();
}

void ShopView::OpenTab(ShopTabType wanted, int productId)
{
    DialogManager::Instance().ForceCloseAllWindows();
    wantedProduct = productId;
    if (wanted == tab)
        return tabController->UpdateTab();
    tabController->SetActiveTab(int(wanted));
}

/// Who has come from a quest's map wants to go on there.
void ShopView::GoBack()
{
    if (std::exchange(showsPresents, false))
        return ShowOffers();
    if (IsAboveMap() || !tabController->GoBack())
        Ways::Back(Object());
}

/// What the player sees first keeps its mark until he comes back to it.
void ShopView::ChooseTab(ShopTabType chosen, int previous)
{
    tab = chosen;
    showsPresents = false;
    header->helpId = KindOf(tab).helpId;
    termsOfServiceButton->SetActive(tab == ShopTabType::Subscription);
    SoundUtility::PlaySE(tab == ShopTabType::Recommend ? SEType::OpenShopTop : SEType::OpenShop);
    shopNPC->smallTalk = KindOf(tab).smallTalk;
    if (previous != TabToggleController::None)
    {
        SoundUtility::PlaySE(SEType::Touch);
        data::rt::ShopProducts::ClearUpdate(tab);
        if (!IsAboveMap())
            shopNPC->Remark(KindOf(tab).smallTalk);
        if (tab == ShopTabType::Money && renewal <= ServerClock::NetworkDate())
            Api<ShopApi>().ShopMoneyInfo().EndWith(Token()).Forget();
    }
    ShowMarks();

    shown = data::rt::ShopPages(tab);
    auto const hasWanted = [this](data::rt::ShopPage const& one) {
        return std::ranges::find(one.offers, wantedProduct, &data::rt::ShopOffer::id) != one.offers.end();
    };
    if (auto const page = std::ranges::find_if(shown, hasWanted); page != shown.end())
        Page() = size_t(page - shown.begin());
    ScrollToStart();
    ShowPages();
    pageTabs->Initialize(int(Page()), [this](int wanted, int former) {
        if (former == TabToggleController::None)
            return;
        Page() = size_t(wanted);
        ScrollToStart();
        ShowOffers();
    });
}

void ShopView::ShowMarks()
{
    for (auto const& [one, name] : NamesOf(ShopTabType()))
        tabController->SetBadge(int(one), data::rt::ShopProducts::CheckUpdate(one) ? "!" : "");
}

void ShopView::ShowPages()
{
    shown = data::rt::ShopPages(tab);
    renewal = UserData::Instance()->shopLineup.nextMoneyRefresh;
    Page() = std::min(Page(), shown.empty() ? 0 : shown.size() - 1);
    pageTabs->SetActive(shown.size() > 1);
    for (size_t i = 0; i < pageTab.size(); ++i)
    {
        pageTab[i]->SetActive(i < shown.size());
        if (i < shown.size())
            pageTab[i]->Object().GetInChildren<Text>(true)->SetText(shown[i].title);
    }
    ShowOffers();
}

void ShopView::ScrollToStart()
{
    productScroll->SetHorizontalPosition(0);
    presentScroll->SetHorizontalPosition(0);
    bannerScroll->SetVerticalPosition(1);
}

void ShopView::ShowOffers()
{
    std::vector<data::rt::ShopOffer> const offers = Page() < shown.size() ? shown[Page()].offers : std::vector<data::rt::ShopOffer>();
    bool const liesDown = KindOf(tab).liesDown;
    presentPanel->SetActive(tab == ShopTabType::Diamond);
    refillPanel->SetActive(tab == ShopTabType::Money);
    productScroll->SetActive(!liesDown && !showsPresents);
    bannerScroll->SetActive(liesDown && tab != ShopTabType::Recommend);
    recommended->SetActive(tab == ShopTabType::Recommend);
    presentScroll->SetActive(showsPresents);
    restoreButton->SetActive(!showsPresents);
    Arrange(tab == ShopTabType::Diamond || tab == ShopTabType::Money);
    if (tab == ShopTabType::Diamond)
        ShowPresents();

    empty->SetText(offers.empty() && !showsPresents ? "今は品切れです。\nまた見に来てくださいね。" : "");
    if (tab == ShopTabType::Recommend)
        return ShowRecommended(offers);

    // Two or more share the whole width.
    products->Object().Get<LayoutElement>()->minSize.x = offers.size() > 1 ? lists->Width() : -1;
    (liesDown ? banners : products)->Show(offers);
    auto const wanted = std::ranges::find(offers, std::exchange(wantedProduct, 0), &data::rt::ShopOffer::id);
    if (wanted == offers.end() || offers.size() < 2)
        return;
    float const place = float(wanted - offers.begin()) / float(offers.size() - 1);
    liesDown ? bannerScroll->SetVerticalPosition(1 - place) : productScroll->SetHorizontalPosition(place);
}

void ShopView::ShowRecommended(std::vector<data::rt::ShopOffer> const& offers)
{
    for (size_t i = 0; i < place.size(); ++i)
    {
        bool const isTaken = i < offers.size() && offers[i].id != 0;
        place[i]->SetActive(isTaken);
        if (isTaken)
            place[i]->Show(offers[i]);
    }
}

void ShopView::Arrange(bool hasPanel)
{
    constexpr float width = 1700, height = 785, besideTabs = 284, belowPanel = 160;
    lists->SetSize({shown.size() > 1 ? width - besideTabs : width, hasPanel ? height - belowPanel : height});
    banners->Object().Get<LayoutElement>()->minSize.y = lists->Height();
}

/// How far it is to the next one is told beside them only.
void ShopView::ShowPresents()
{
    auto const all = data::rt::ShopProducts::DiaPresents();
    int64_t const total = UserData::Instance()->userStatus->diaPurchaseTotal;
    auto const next = std::ranges::find_if(all, [](auto const& present) { return present.status != UserShopDiaPresent::Received; });
    presentTitle->SetText(showsPresents ? "商品へ" : "購入特典");
    presentMarker->SetText(ShopDiamondBenefits::FirstReady() ? "!" : "");
    presentMeter->SetActive(showsPresents);
    presentNumber->SetText(fmt::format("No.{}", next == all.end() ? all.size() : size_t(next->master.id)));
    int64_t const from = next == all.begin() ? 0 : std::prev(next)->master.diaPaid;
    presentShare->SetFillAmount(next == all.end() ? 1 : std::clamp(float(total - from) / float(next->master.diaPaid - from), 0.f, 1.f));
    presents->Show(all);
}

void ShopView::OnUpdate() { remainingText->SetText(CountdownText(renewal - ServerClock::NetworkDate())); }

}
