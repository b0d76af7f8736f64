#include "scenes/quest/TicketWindows.h"

#include "api/Api.h"
#include "api/ShopApi.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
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

/// That the player lacks to go there.
int Missing(Master::TicketQuestStageRecord const& stage)
{
    auto const split = Split(stage);
    return split.empty() ? 0 : split.back().count - Held(split.back().itemId);
}

/// General ones, for ingots. False if the player doesn't want them, or can't have as many this week.
Task<bool> BuyTickets(Master::TicketQuestStageRecord const& stage)
{
    int const left = Master::DiaPricingMaster::Current().almightyTicketLimit - RuntimeData::Instance()->userStatus->almightyTicketCount;
    if (left > 0)
    {
        auto const answer = co_await DialogManager::Open<TicketPurchase>(std::min(Missing(stage), left), left);
        co_return answer == WindowResult::Ok && Missing(stage) <= 0;
    }
    constexpr auto notice = "<size=40>UPPER LIMIT</size>\n今週の上限に達しました。";
    co_await DialogManager::Open<MomentaryMessageWindow>(notice);
    co_return false;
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
}

void TicketPurchase::Prepare(int missing, int limit)
{
    showSeType = SEType::Warning;
    possessionDia->SetText(fmt::to_string(RuntimeData::Instance()->userStatus.Dia()));
    slider->Initialize(missing, limit, missing, [this, limit] {
        int const count = slider->SliderValue();
        purchase->SetText(fmt::format("{}枚", count));
        purchaseLimit->SetText(fmt::format("今週 あと{}枚まで", limit - count));
        price->SetText(fmt::to_string(Cost().amount));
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
    bool const canPay = co_await CanPay(cost);
    if (!canPay)
        co_return;
    auto const bought = co_await Api<ShopApi>().ShopAlmightyTicketPurchase(slider->SliderValue());
    if (!bought)
        co_return;
    co_await DialogManager::Open<MomentaryMessageWindow>();
    GeneralWindow::OnPressed(WindowResult::Ok);
}

Task<bool> HasTickets(SortieStage const& stage)
{
    auto const* master = stage.type == QuestType::Ticket ? Master::TicketQuestStageMaster::GetById(stage.id) : nullptr;
    if (!master)
        co_return true;
    if (Missing(*master) > 0)
        co_return co_await BuyTickets(*master);

    auto const name = NameOf(master->ticketId);
    bool const isEnough = Held(master->ticketId) >= master->ticketQuantity;
    TicketWindow::Content const question{
        .title = "チケットを使う",
        .text = isEnough ? fmt::format("{}を使って、\n「{}」に出撃しますか？", name, stage.title)
                         : name + "が足りません。\nオールマイティチケットを使用してクエストに出撃しますか？",
        .tickets = Split(*master),
        .answer = "使って出撃へ"};
    auto const answer = co_await DialogManager::Open<TicketWindow>(question);
    co_return answer == WindowResult::Ok;
}

Task<> ShowReturnedTickets(int stageId)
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
    co_await DialogManager::Open<TicketWindow>(returned);
}

}
