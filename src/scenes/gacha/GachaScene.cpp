#include "scenes/gacha/GachaScene.h"

#include "api/Api.h"
#include "api/GachaApi.h"
#include "api/SyncApi.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/GachaPickupCharacterSceneArgument.h"
#include "app/window/DialogManager.h"
#include "data/TimeLeft.h"
#include "data/guide/GachaPrice.h"
#include "data/runtime/PlayerChanges.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/ServerClock.h"
#include "data/system/TutorialManager.h"
#include "data/tracking/EngagementManager.h"
#include "framework/assets/ExternalResources.h"
#include "scenes/gacha/Draw.h"
#include "scenes/gacha/RatesWindow.h"
#include "ui/page/PageWindow.h"

namespace ziz {

CONTENT_COMPONENT(GachaRow)
CONTENT_COMPONENT(GachaView)

namespace {

std::string TimeOf(data::rt::Gacha const& gacha)
{
    auto const left = TimeLeftText(gacha.EndDate);
    if (gacha.master.stepUpId > 0)
        return fmt::format("ステップ{}{}{}", gacha.master.stepUpCount, left.empty() ? "" : "　", left);
    return left.empty() ? "いつでも" : left;
}

/// "エリス" of "エリス・ヴァルト".
std::string FirstName(std::string const& name) { return name.substr(0, name.find("・")); }

/// All that may pay for a draw here.
std::vector<data::rt::ItemContainer> CurrenciesOf(data::rt::Gacha const& gacha)
{
    std::vector<data::rt::ItemContainer> currencies;
    if (auto const ticket = gacha.Ticket())
        currencies.emplace_back(ItemContainerType::Item, ticket->itemId(), 1);
    auto const billing = gacha.master.billingType;
    if (billing == GachaBillingType::ZUR)
        currencies.emplace_back(ItemContainerType::ZurPoint, 0, 1);
    currencies.emplace_back(billing == GachaBillingType::DiaPaid ? ItemContainerType::DiaPaid : ItemContainerType::Dia, 0, 1);
    return currencies;
}

/// The wanted one may be over by now: then the next of its steps takes its place, or else the first of all.
std::shared_ptr<data::rt::Gacha> OpenGacha(int wantedId)
{
    auto const& data = RuntimeData::Instance()->gachaData;
    if (auto const wanted = data.getGacha(wantedId); wanted || data.Gachas.empty())
        return wanted;
    int const steps = Master::OrDefault(Master::GachaMaster::GetById(wantedId)).stepUpId;
    auto const next = std::ranges::find_if(data.Gachas, [steps](auto const& gacha) { return steps != 0 && gacha->master.stepUpId == steps; });
    return next == data.Gachas.end() ? data.Gachas.front() : *next;
}

/// Whoever looks at a unit's page comes back to the window.
template <class Window>
Task<> OpenList(std::shared_ptr<data::rt::Gacha> gacha)
{
    for (;;)
    {
        auto const answer = co_await DialogManager::Open<Window>(gacha);
        if (answer.code != WindowResult::Transition)
            co_return;
        co_await VisitUnitPage(answer.data);
    }
}

}

void GachaRow::Show(data::rt::Gacha const& gacha, bool isChosen)
{
    gachaId = gacha.master.id;
    ExternalResources::Show(icon, "Contents/Gacha/" + gacha.gachaBannerImage()).Forget();
    line->SetColor(ParseColor(isChosen ? "lamp" : "edge").value());
    gachaTitle->SetText(gacha.master.title);
    left->SetText(TimeOf(gacha));
}

void GachaView::Open()
{
    seen = ServerClock::NetworkDate();
    gachaList->onNewRow = [this](GachaRow& row) { row.button->onClick.Subscribe(*this, [this, &row] { Choose(row.gachaId); }); };
    pickupButton->onClick.Subscribe(*this, [this] { ShowPickup(); });
    ratesButton->OnClick(*this, &GachaView::OpenRates);
    exchangeButton->OnClick(*this, &GachaView::OpenPoints);
    informationButton->OnClick(*this, &GachaView::OpenPage);
    PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts) { Refresh(); });
}

void GachaView::Choose(int gachaId)
{
    chosen = OpenGacha(gachaId);
    if (chosen)
        onChosen.Send(chosen->master.id);
    if (chosen && chosen->master.IsPickup())
        Tracking::EngagementManager::Instance().Track("[Display]pickup_gacha");
    Refresh();
}

void GachaView::Refresh()
{
    if (chosen)
        chosen = OpenGacha(chosen->master.id);
    auto const& gachas = RuntimeData::Instance()->gachaData.Gachas;
    gachaList->Show(gachas, [this](GachaRow& row, auto const& gacha) { row.Show(*gacha, chosen && gacha->master.id == chosen->master.id); });
    nothing->SetActive(!chosen);
    for (auto const& part : {pickupButton, ratesButton, informationButton})
        part->SetActive(chosen != nullptr);
    if (chosen)
        return ShowChosen();
    pointsBar->SetActive(false);
    singleButton->SetActive(false);
    tenButton->SetActive(false);
    hint->SetText("");
}

void GachaView::ScrollToChosen()
{
    auto const& all = RuntimeData::Instance()->gachaData.Gachas;
    float const length = gachas->Content().transform.rect->Height(), hidden = length - gachas->rect.Height();
    if (!chosen || hidden <= 0)
        return;
    float const before = float(std::ranges::find(all, chosen) - all.begin()) / float(all.size()) * length;
    gachas->SetVerticalPosition(1 - std::min(before / hidden, 1.f));
}

void GachaView::OnUpdate()
{
    auto const now = ServerClock::NetworkDate(), before = std::exchange(seen, now);
    auto const ends = [&](auto const& gacha) { return before < gacha->EndDate && gacha->EndDate <= now; };
    if (chosen && std::ranges::any_of(RuntimeData::Instance()->gachaData.Gachas, ends))
        DropEnded().EndWith(Token()).Forget();
}

/// Their points end with them.
Task<> GachaView::DropEnded()
{
    co_await Api<SyncApi>().UpdateExpiredExchangePoints();
    co_await Api<GachaApi>().GachaInfo();
    Refresh();
}

void GachaView::ShowChosen()
{
    auto const& master = chosen->master;
    bool const isZur = master.gachaItemType == GachaItemType::ZurGacha;
    ExternalResources::Show(picture, "Contents/Gacha/" + chosen->gachaImage()).Forget();
    header->ShowPurse(CurrenciesOf(*chosen));

    auto const pickups = chosen->PickupIds();
    pickupButton->SetActive(!pickups.empty());
    if (!pickups.empty())
        pickupButton->SetText(FirstName(data::rt::ItemContainer(ItemContainerType::Character, pickups.front().PickupId, 1).Name()));
    informationButton->SetActive(!master.informationUrl.empty());
    pointsBar->Show(master.id);
    singleButton->Show(*chosen, 1, isZur ? "開発する" : "1回");
    tenButton->Show(*chosen, 10, "10回");
    hint->SetText(isZur ? "機体ポイントはミッションの報酬で集まります。" : "");
}

void GachaView::ShowPickup()
{
    GachaPickupCharacterSceneArgument argument;
    argument.gachaId = chosen->master.id;
    SceneManager::OpenAbove(std::move(argument));
}

Task<> GachaView::OpenRates() { return OpenList<RatesWindow>(chosen); }

Task<> GachaView::OpenPoints() { return OpenList<PointsWindow>(chosen); }

Task<> GachaView::OpenPage() { co_await DialogManager::Open<PageWindow>(chosen->master.title, chosen->master.informationUrl); }

Task<> GachaScene::Prepare(bool)
{
    SoundUtility::PlayBGM(BGMType::Gacha);
    co_await Api<GachaApi>().GachaInfo();
    if (view)
        view->Object().Destroy();
    view = LoadTemplate<GachaView>("gacha/Counter", Object());
    view->Open();
    view->onChosen.Subscribe(*this, [this](int gachaId) { Argument().gachaId = gachaId; });  // the way back leads to the same one
    view->Choose(IsFirstDraw() ? TutorialManager::GetTutorialGachaId() : Argument().gachaId);
}

void GachaScene::Enter(bool)
{
    view->Refresh();
    view->ScrollToChosen();
}

}
