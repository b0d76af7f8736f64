#include "scenes/gacha/GachaPoints.h"

#include "api/Api.h"
#include "api/GachaApi.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "data/TimeLeft.h"
#include "data/guide/Owned.h"
#include "data/pictures/PicturePaths.h"
#include "data/user/UserData.h"
#include "framework/assets/ExternalResources.h"
#include "scenes/gacha/Drawn.h"
#include "ui/details/Details.h"
#include "ui/kit/Marks.h"
#include "ui/window/ReceivedWindows.h"

namespace ziz {

CONTENT_COMPONENT(PointsBar)
CONTENT_COMPONENT(PointsOfferRow)
CONTENT_COMPONENT(PointsWindow)

namespace {

using Offer = Master::GachaExchangeItemsRecord;

int64_t PointsOf(int gachaId)
{
    auto const points = UserData::Instance()->userGachaExchangePoints.Get(gachaId);
    return points ? points->exchangePointCount : 0;
}

/// None: any number.
std::optional<int> LeftOf(Offer const& offer)
{
    auto const exchange = UserData::Instance()->userGachaExchangeData.Get(offer.id);
    int const redeemed = exchange ? exchange->redeemedCount : 0;
    return offer.exchangelimit > 0 ? std::optional(std::max(offer.exchangelimit - redeemed, 0)) : std::nullopt;
}

data::rt::ItemContainer GoodsOf(Offer const& offer)
{
    if (offer.characterId > 0)
        return {ItemContainerType::Character, offer.characterId, 1};
    if (offer.zurId > 0)
        return {ItemContainerType::Zur, offer.zurId, 1};
    return {ItemContainerType::Item, offer.itemId, offer.quantity};
}

/// Of a pilot whom the player has, only fragments come.
std::string QuestionAbout(Offer const& offer)
{
    auto const goods = GoodsOf(offer);
    auto const question = fmt::format("{}ポイントで\n{}と交換しますか？", offer.price, goods.Name());
    if (!data::rt::IsOwnedPilot(goods))
        return question;
    auto const& pilot = Master::OrDefault(goods.Character());
    data::rt::ItemContainer const fragments{ItemContainerType::Item, pilot.gachaItemId, pilot.gachaItemAmount};
    return question + fmt::format("\n\nもう部隊にいるので、\n{}が{}個届きます。", fragments.Name(), fragments.amount);
}

/// The dearest that the player may still have; null if there is none.
Offer const* GoalOf(int gachaId)
{
    Offer const* goal = nullptr;
    for (auto const* offer : Master::GachaExchangeItemsMaster::GetByGachaId(gachaId))
        if (LeftOf(*offer) != 0 && (!goal || offer->price > goal->price))
            goal = offer;
    return goal;
}

}

void PointsBar::Show(int gachaId)
{
    auto const* goal = GoalOf(gachaId);
    SetActive(goal != nullptr);
    if (!goal)
        return;
    auto const owned = PointsOf(gachaId);
    auto const goods = GoodsOf(*goal);
    ExternalResources::Show(icon, PicturePaths::Icon(goods)).Forget();
    line->SetColor(Marks::LineColor(ItemIcon::RarityOf(goods)));
    lack->SetText(owned < goal->price ? fmt::format("あと{}ポイントで交換", goal->price - owned) : "交換できます");
    points->SetText(fmt::format("{}/{}", owned, goal->price));
    fill->SetFillAmount(float(owned) / float(goal->price));
}

void PointsOfferRow::Show(Offer const& shown)
{
    offer = &shown;
    auto const goods = GoodsOf(shown);
    auto const left = LeftOf(shown);
    item->Show(goods);
    itemName->SetText(goods.Name());
    cost->SetText(fmt::format("{}ポイント", shown.price));
    limit->SetText(!left ? "" : *left > 0 ? fmt::format("あと{}回", *left) : "交換済み");
    exchange->SetInteractable(left != 0 && PointsOf(shown.gachaId) >= shown.price);
}

void PointsWindow::Prepare(std::shared_ptr<data::rt::Gacha> shown)
{
    gacha = std::move(shown);
    offers->onNewRow = [this](PointsOfferRow& row) {
        row.item->tellsMore = false;
        row.item->Object().Get<Button>()->onClick.Subscribe(*this, [this, &row] { TellOf(GoodsOf(*row.offer)); });
        row.exchange->onClick.Subscribe(*this, [this, &row] { Exchange(*row.offer).EndWith(Token()).Forget(); });
    };
    auto const left = TimeLeftText(gacha->EndDate);
    end->SetText(left.empty() ? "" : fmt::format("ポイントは召集の終わりになくなります（{}）", left));
    Refresh();
}

void PointsWindow::Refresh()
{
    owned->SetText(fmt::to_string(PointsOf(gacha->master.id)));
    offers->Show(Master::GachaExchangeItemsMaster::GetByGachaId(gacha->master.id), [](PointsOfferRow& row, Offer const* offer) { row.Show(*offer); });
}

/// Of pilots and machines there is a whole page.
void PointsWindow::TellOf(data::rt::ItemContainer const& goods)
{
    if (goods.itemType == ItemContainerType::Item)
        return ShowDetails(goods);
    result = {goods, {}, UnitDisplayType::Exchange};
    Press(WindowResult::Transition);
}

Task<> PointsWindow::Exchange(Offer const& offer)
{
    auto const question = QuestionAbout(offer);
    auto const answer = co_await DialogManager::Open<ConfirmWindow>(question);
    if (answer != WindowResult::Ok)
        co_return;
    WindowWork const work(*this);
    auto const reply = co_await Api<GachaApi>().GachaExchangeRedeem(offer.gachaId, offer.id);
    Refresh();
    if (!reply)
        co_return;
    std::vector<Goods> received;
    for (auto const& drawn : AllDrawn(reply->gachaDrawResult))
        received.push_back({drawn.Received().itemType, drawn.Received().itemId, drawn.Received().amount});
    co_await ShowReceived(received);
}

}
