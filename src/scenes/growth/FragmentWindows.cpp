#include "scenes/growth/FragmentWindows.h"

#include "api/Api.h"
#include "api/ItemApi.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/guide/Growth.h"
#include "data/runtime/RuntimeData.h"
#include "ui/window/ConfirmItemWindow.h"
#include "ui/window/ReceivedWindows.h"

namespace ziz {

using data::rt::GeneralItem, data::rt::ItemContainer;

CONTENT_COMPONENT(FragmentCell)

namespace {

ItemContainer OneOf(int itemId) { return {ItemContainerType::Item, itemId, 1}; }

Rarity RarityOf(int itemId) { return Master::OrDefault(Master::ItemMaster::GetById(itemId)).rarity; }

/// General ones are of no pilot.
std::vector<GivenFragment> FragmentsFor(int targetId, int exceptCharacterId)
{
    std::vector<GivenFragment> found;
    for (auto const& item : RuntimeData::Instance()->itemData.getItems(ItemKind::CharacterExceedLimit))
    {
        auto const& master = item->MasterRow();
        bool const isOfThatPilot = master.param_1 != 0 && master.param_1 == exceptCharacterId;
        if (item->amount() > 0 && master.id != targetId && !isOfThatPilot && data::rt::MakesGeneral(master.rarity, RarityOf(targetId)))
            found.push_back({.itemId = master.id, .owned = item->amount(), .forOne = data::rt::FragmentsForOne(RarityOf(targetId), master.rarity)});
    }
    return found;
}

Task<> Convert(int targetId, std::vector<UsedFragment> used)
{
    auto const reply = co_await Api<ItemApi>().ItemExchangeFragment(targetId, std::move(used));
    if (reply)
        co_await ShowReceived(reply->targetFragments);
}

}

void FragmentCell::OnWake()
{
    item->tellsMore = false;
    button->onClick.Subscribe(*this, [this] { onChosen.Send(itemId); });
}

void FragmentCell::Show(GivenFragment const& fragment)
{
    itemId = fragment.itemId;
    item->Show(OneOf(itemId));
    fragmentName->SetText(OneOf(itemId).Name());
    count->SetText("×" + fmt::to_string(fragment.given > 0 ? fragment.given : fragment.owned));
    count->SetColor(ParseColor(fragment.given > 0 ? "lamp" : "mist").value());
    chosen->SetActive(fragment.given > 0);
}

void FragmentAmountWindow::Prepare(GivenFragment fragment, int targetId)
{
    shown = fragment;
    title->SetText(OneOf(shown.itemId).Name());
    item->Show(OneOf(shown.itemId));
    wanted->SetActive(targetId != 0);
    if (targetId != 0)
        target->Show(OneOf(targetId));
    owned->SetText(fmt::format("{}個のうち", shown.owned));
    amount->Initialize(1, shown.owned / shown.forOne, 1, [this] { ShowAmount(); });
}

void FragmentAmountWindow::ShowAmount()
{
    result.given = amount->SliderValue() * shown.forOne;
    used->SetText(fmt::to_string(result.given));
}

void FragmentExchangeWindow::Prepare(int targetItemId, int exceptCharacterId)
{
    targetId = targetItemId;
    fragments = FragmentsFor(targetId, exceptCharacterId);
    target->Show(OneOf(targetId));
    targetName->SetText(OneOf(targetId).Name());
    cells->onNewRow = [this](FragmentCell& cell) {
        cell.onChosen.Subscribe(*this, [this](int itemId) { Choose(itemId).EndWith(Token()).Forget(); });
    };
    auto const rarity = RarityOf(targetId);
    for (auto const& tab : rarities->Object().GetChildren())
        if (auto const* number = tab->Get<TabToggle>())
            tab->SetActive(data::rt::MakesGeneral(Rarity(number->tabIndex), rarity));
    rarities->Initialize(int(rarity), [this](int chosen, int) {
        ShowRarity(Rarity(chosen));
        view->SetVerticalPosition(1);
    });
    ShowGain();
}

void FragmentExchangeWindow::ShowRarity(Rarity rarity)
{
    std::vector<GivenFragment> shown;
    std::ranges::copy_if(fragments, std::back_inserter(shown), [&](auto const& fragment) { return RarityOf(fragment.itemId) == rarity; });
    cells->Show(shown);
    nothing->SetActive(shown.empty());
}

int FragmentExchangeWindow::Gain() const
{
    int total = 0;
    for (auto const& fragment : fragments)
        total += fragment.given / fragment.forOne;
    return total;
}

void FragmentExchangeWindow::ShowGain() { gain->SetText("×" + fmt::to_string(Gain())); }

/// A second touch takes it back.
Task<> FragmentExchangeWindow::Choose(int itemId)
{
    auto const fragment = std::ranges::find(fragments, itemId, &GivenFragment::itemId);
    if (fragment->owned < fragment->forOne)
    {
        co_await WindowUtility::Tell("変換に必要な欠片が不足しています。");
        co_return;
    }
    if (fragment->given > 0)
        fragment->given = 0;
    else
    {
        auto const answer = co_await DialogManager::Open<FragmentAmountWindow>(*fragment);
        if (answer.code == WindowResult::Ok)
            fragment->given = answer.data.given;
    }
    ShowRarity(Rarity(rarities->Current()));
    ShowGain();
}

void FragmentExchangeWindow::OnPressed(WindowResult code)
{
    if (code == WindowResult::Ok && Gain() > 0)
        Exchange().EndWith(Token()).Forget();
    else
        GeneralWindow::OnPressed(WindowResult::Cancel);
}

Task<> FragmentExchangeWindow::Exchange()
{
    ItemContainer const wanted(ItemContainerType::Item, targetId, Gain());
    auto const answer = co_await DialogManager::Open<ConfirmItemWindow>(wanted);
    if (answer != WindowResult::Ok)
        co_return;
    std::vector<UsedFragment> used;
    for (auto const& fragment : fragments)
        if (fragment.given > 0)
            used.push_back({fragment.itemId, fragment.given});
    Convert(targetId, std::move(used)).Forget();
    GeneralWindow::OnPressed(WindowResult::Ok);
}

void FragmentTargetWindow::Prepare()
{
    for (auto const& [button, rarity] : {std::pair(ssr, Rarity::SSR), std::pair(sr, Rarity::SR), std::pair(r, Rarity::R)})
        button->onClick.Subscribe(*this, [this, rarity] {
            result.rarity = rarity;
            Press(WindowResult::Ok);
        });
}

Task<> ExchangeFragments()
{
    auto outcome = WindowResult::Cancel;
    while (outcome == WindowResult::Cancel)
    {
        auto const answer = co_await DialogManager::Open<FragmentTargetWindow>();
        if (answer.code != WindowResult::Ok)
            co_return;
        int const target = data::rt::PlainFragmentId(answer.data.rarity), nobody = 0;
        outcome = co_await DialogManager::Open<FragmentExchangeWindow>(target, nobody);
    }
}

Task<> ExchangeFragment(int itemId)
{
    int const target = GeneralItemId(GeneralItem::PilotFragment, RarityOf(itemId));
    GivenFragment const fragment{.itemId = itemId, .owned = RuntimeData::Instance()->itemData.getItemNum(itemId)};
    auto const answer = co_await DialogManager::Open<FragmentAmountWindow>(fragment, target);
    if (answer.code != WindowResult::Ok)
        co_return;
    std::vector<UsedFragment> used{{itemId, answer.data.given}};
    co_await Convert(target, std::move(used));
}

}
