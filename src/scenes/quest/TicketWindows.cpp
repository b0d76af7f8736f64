#include "scenes/quest/TicketWindows.h"

#include "api/Api.h"
#include "api/ShopApi.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "data/guide/Owned.h"
#include "data/pictures/PicturePaths.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/ServerConstants.h"
#include "framework/assets/ExternalResources.h"
#include "master/quest/TicketQuest.h"
#include "master/shop/Shop.h"
#include "ui/shop/Shortage.h"

namespace ziz {

CONTENT_COMPONENT(TicketBox)
CONTENT_COMPONENT(TicketWindow)
CONTENT_COMPONENT(TicketPurchase)

namespace {

int Held(int itemId) { return RuntimeData::Instance()->itemData.getItemNum(itemId); }
std::string const& NameOf(int itemId) { return Master::OrDefault(Master::ItemMaster::GetById(itemId)).Name(); }

/// The stage's own tickets first, then the general ones.
std::vector<TicketCount> Split(Master::TicketQuestStageRecord const& stage)
{
    int const own = std::min(Held(stage.ticketId), stage.ticketQuantity);
    std::vector<TicketCount> tickets{{stage.ticketId, own}, {ServerConstants::Instance().questAlmighty, stage.ticketQuantity - own}};
    std::erase_if(tickets, [](TicketCount const& ticket) { return ticket.count == 0; });
    return tickets;
}

Task<bool> AskToSpend(std::string text, std::vector<TicketCount> tickets)
{
    TicketWindow::Content const question{.title = "チケットを使う", .text = std::move(text), .tickets = std::move(tickets), .answer = "使って出撃へ"};
    auto const answer = co_await DialogManager::Open<TicketWindow>(question);
    co_return answer == WindowResult::Ok;
}

/// General ones, for ingots, unless he has had as many as he can this week.
Task<> SellTickets()
{
    int const left = Master::DiaPricingMaster::Current().almightyTicketLimit - RuntimeData::Instance()->userStatus->almightyTicketCount;
    constexpr auto notice = "<size=40>UPPER LIMIT</size>\n今週の上限に達しました。";
    if (left > 0)
        co_await DialogManager::Open<TicketPurchase>(left);
    else
        co_await DialogManager::Open<MomentaryMessageWindow>(notice);
}

}

void TicketBox::Show(TicketCount const& ticket)
{
    ExternalResources::Show(icon, PicturePaths::Item(ticket.itemId)).Forget();
    count->SetText(fmt::format("×{}", ticket.count));
    ticketName->SetText(NameOf(ticket.itemId));
    owned->SetText(ticket.showsOwned ? fmt::format("所持 {}", Held(ticket.itemId)) : "");
}

void TicketWindow::Prepare(Content content)
{
    title->SetText(content.title);
    text->SetText(content.text);
    tickets->Show(content.tickets);
    yes->SetText(content.answer);
    no->SetActive(content.mayRefuse);
    if (!content.mayRefuse)
        yes->Object().FindDeep("icon")->Get<Image>()->SetSprite(Sprite::Load(ContentPath("icons/check.png")));
}

void TicketPurchase::Prepare(int limit)
{
    showSeType = SEType::Warning;
    slider->Initialize(1, limit, 1, [this, limit] {
        int const count = slider->SliderValue();
        purchase->SetText(fmt::format("{}枚", count));
        purchaseLimit->SetText(fmt::format("買うと今週はあと{}枚", limit - count));
        possessionDia->SetText(fmt::format("{}/{}", Cost().amount, RuntimeData::Instance()->userStatus.Dia()));
    });
}

data::rt::ItemContainer TicketPurchase::Cost() const
{
    return {ItemContainerType::Dia, 0, slider->SliderValue() * Master::DiaPricingMaster::Current().almightyTicketPrice};
}

void TicketPurchase::OnPressed(WindowResult code)
{
    if (code == WindowResult::Ok)
        Buy().EndWith(Token()).Forget();
    else
        GeneralWindow::OnPressed(code);
}

Task<> TicketPurchase::Buy()
{
    WindowWork const work(*this);
    auto const cost = Cost();
    if (data::rt::Shortage(cost) > 0)
    {
        GeneralWindow::OnPressed(WindowResult::Cancel);
        co_return CanPay(cost).Forget();
    }
    auto const bought = co_await Api<ShopApi>().ShopAlmightyTicketPurchase(slider->SliderValue());
    if (!bought)
        co_return;
    co_await DialogManager::Open<MomentaryMessageWindow>();
    GeneralWindow::OnPressed(WindowResult::Ok);
}

/// First for its own tickets, then for general ones in place of those that he lacks.
Task<bool> HasTickets(SortieStage const& stage)
{
    auto const* master = stage.type == QuestType::Ticket ? Master::TicketQuestStageMaster::GetById(stage.id) : nullptr;
    if (!master)
        co_return true;
    auto const name = NameOf(master->ticketId);
    std::vector const price{TicketCount{master->ticketId, master->ticketQuantity}};
    bool const isAgreed = co_await AskToSpend(fmt::format("{}を使って、\n「{}」に出撃しますか？", name, stage.title), price);
    int const missing = master->ticketQuantity - Held(master->ticketId);
    if (!isAgreed || missing <= 0)
        co_return isAgreed;
    if (Held(ServerConstants::Instance().questAlmighty) >= missing)
        co_return co_await AskToSpend(name + "が足りません。\nオールマイティチケットを使用してクエストに出撃しますか？", Split(*master));
    co_await SellTickets();
    co_return false;
}

Task<> ShowReturnedTickets(int stageId, Task<> when)
{
    auto const* stage = Master::TicketQuestStageMaster::GetById(stageId);
    if (!stage)
        co_return;
    TicketWindow::Content returned{.title = "チケットが戻りました",
                                   .text = "クエストに勝てなかったので、\n使ったチケットをお返しします。",
                                   .tickets = Split(*stage),
                                   .answer = "受け取る",
                                   .mayRefuse = false};
    for (auto& ticket : returned.tickets)
        ticket.showsOwned = false;
    co_await when;
    co_await DialogManager::Open<TicketWindow>(returned);
}

}
