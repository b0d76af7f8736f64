#include "scenes/warehouse/ItemUse.h"

#include "api/Api.h"
#include "api/ItemApi.h"
#include "api/ProfileApi.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/guide/Fuel.h"
#include "data/runtime/RuntimeData.h"
#include "scenes/growth/FragmentWindows.h"
#include "scenes/growth/ZurBuildWindows.h"
#include "scenes/warehouse/Shelf.h"
#include "ui/FuelWindow.h"
#include "ui/details/Details.h"
#include "ui/details/ThingWindow.h"
#include "ui/shop/ItemUseWindows.h"
#include "ui/window/ReceivedWindows.h"

namespace ziz {

namespace {

/// 0 if the player would rather keep them. A single one needs no number.
Task<int> AskHowMany(std::shared_ptr<data::rt::Item> item)
{
    constexpr int mostAtOnce = 100;
    if (item->amount() < 2)
        co_return 1;
    auto const answer = co_await DialogManager::Open<ItemsUseWindow>(item, mostAtOnce);
    co_return answer.code == WindowResult::Ok ? answer.data.useAmount : 0;
}

Task<> OpenBoxes(std::shared_ptr<data::rt::Item> box)
{
    int const count = co_await AskHowMany(box);
    if (count == 0)
        co_return;
    auto const reply = co_await Api<ItemApi>().ItemRandomPresentBox(box->itemId(), count);
    if (!reply)
        co_return;
    std::vector<data::rt::ItemContainer> const found(reply->items.begin(), reply->items.end());
    std::string const text(GetItemResultWindow::UsualText);
    co_await DialogManager::Open<GetItemResultWindow>(found, text, true);
}

/// Of several cans, or beside ingots, the player chooses in the window for fuel.
Task<> Refuel(std::shared_ptr<data::rt::Item> can)
{
    if (can->amount() > 1)
    {
        co_await DialogManager::Open<FuelWindow>(0, false);
        co_return;
    }
    if (data::rt::IsTooMuchFuel(can->MasterRow().param_1))
        co_return co_await WindowUtility::Show(Notice::StaminaRecovery);
    std::vector<std::pair<std::shared_ptr<data::rt::Item>, int>> const spent{{can, 1}};
    auto const used = co_await Api<ProfileApi>().UserStaminaCharge(spent, 0);
    std::string const done = "アイテムを使用しました。";
    if (used)
        co_await DialogManager::Open<MomentaryMessageWindow>(done);
}

Task<> TellOfExpiry() { return WindowUtility::Tell("有効期限切れのアイテムです。"); }

Task<> Consume(std::shared_ptr<data::rt::Item> item)
{
    auto const answer = co_await DialogManager::Open<ItemUseWindow>(item);
    if (answer != WindowResult::Ok)
        co_return;
    if (data::rt::IsExpired(*item))  // meanwhile
        co_return co_await TellOfExpiry();
    auto const use = item->MasterRow().itemKind == ItemKind::Stamina ? Refuel(item) : OpenBoxes(item);
    co_await use;
}

/// It can become a general one.
Task<> TellOfFragment(int itemId)
{
    data::rt::ItemContainer const fragment(ItemContainerType::Item, itemId, 1);
    auto const answer = co_await DialogManager::Open<ThingWindow>(fragment, ThingWindow::Offer::RoutesAndExchange);
    if (answer == WindowResult::Exchange)
        co_await ExchangeFragment(itemId);
}

}

Task<> UseItem(std::shared_ptr<data::rt::Item> item)
{
    auto const kind = item->MasterRow().itemKind;
    if (data::rt::IsExpired(*item))
        co_await TellOfExpiry();
    else if (kind == ItemKind::Stamina || kind == ItemKind::RandomPresentBox)
        co_await Consume(item);
    else if (NeededToBuild(*item) > 0)
        co_await BuildZur(item->itemId());
    else if (kind == ItemKind::CharacterExceedLimit && item->MasterRow().param_1 != 0)
        co_await TellOfFragment(item->itemId());
    else
        ShowDetails({ItemContainerType::Item, item->itemId(), item->amount()});
}

}
