#include "scenes/warehouse/ItemUse.h"

#include "api/Api.h"
#include "api/ItemApi.h"
#include "api/ProfileApi.h"
#include "api/UnitApi.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/guide/Fuel.h"
#include "data/runtime/RuntimeData.h"
#include "scenes/warehouse/ItemCell.h"
#include "ui/FuelWindow.h"
#include "ui/details/Details.h"
#include "ui/shop/ItemUseWindows.h"
#include "ui/window/ReceivedWindows.h"

namespace ziz {

namespace {

/// 0 if the player would rather keep them. A single one needs no number.
Task<int> AskHowMany(std::shared_ptr<data::rt::Item> item)
{
    constexpr int mostAtOnce = 100;
    if (item->amount() > 1)
    {
        auto const answer = co_await DialogManager::Open<ItemsUseWindow>(item, mostAtOnce);
        co_return answer.code == WindowResult::Ok ? answer.data.useAmount : 0;
    }
    auto const answer = co_await DialogManager::Open<ItemUseWindow>(item);
    co_return answer == WindowResult::Ok ? 1 : 0;
}

Task<> OpenBoxes(std::shared_ptr<data::rt::Item> box)
{
    int const count = co_await AskHowMany(box);
    if (count == 0)
        co_return;
    auto const reply = co_await Api<ItemApi>().ItemRandomPresentBox(box->itemId(), count);
    if (reply)
        co_await ShowReceived(reply->items);
}

/// Of several cans, or beside ingots, the player chooses in the window for fuel.
Task<> Refuel(std::shared_ptr<data::rt::Item> can)
{
    if (can->amount() > 1)
    {
        co_await DialogManager::Open<FuelWindow>(0);
        co_return;
    }
    int const count = co_await AskHowMany(can);
    if (count == 0)
        co_return;
    if (data::rt::IsTooMuchFuel(can->MasterRow().param_1))
        co_return co_await WindowUtility::Show(Notice::StaminaRecovery);
    std::vector<std::pair<std::shared_ptr<data::rt::Item>, int>> const spent{{can, count}};
    auto const used = co_await Api<ProfileApi>().UserStaminaCharge(spent, 0);
    std::string const done = "アイテムを使用しました。";
    if (used)
        co_await DialogManager::Open<MomentaryMessageWindow>(done);
}

/// The new one tells about itself.
Task<> BuildZur(std::shared_ptr<data::rt::Item> fragments)
{
    data::rt::ItemContainer const machine{ItemContainerType::Zur, fragments->MasterRow().param_1, 1};
    auto const& status = RuntimeData::Instance()->userStatus;
    if (int(RuntimeData::Instance()->zurs.size()) >= status->inventoryZurMax)
        co_return co_await WindowUtility::Tell("格納庫がいっぱいです。\nZURを分解するか、枠を広げてください。");
    auto const question = fmt::format("{}を組み立てますか？\n欠片を{}個使います。", machine.Name(), NeededToBuild(*fragments));
    std::vector<std::string> const labels{"組み立てる", "やめる"};
    auto const answer = co_await DialogManager::Open<GeneralPurposeWindow>(question, labels);
    if (answer != WindowResult::Ok)
        co_return;
    auto const result = co_await Api<UnitApi>().ZurAssembly(fragments->itemId());
    if (!result)
        co_return;
    std::vector<data::rt::ItemContainer> const built{machine};
    std::string const text = "組み立てが終わりました。";
    co_await DialogManager::Open<GetItemResultWindow>(built, text);
}

}

Task<> UseItem(std::shared_ptr<data::rt::Item> item)
{
    auto const kind = item->MasterRow().itemKind;
    if (data::rt::IsExpired(*item))
        co_await WindowUtility::Tell("使用期限を過ぎています。");
    else if (kind == ItemKind::Stamina)
        co_await Refuel(item);
    else if (kind == ItemKind::RandomPresentBox)
        co_await OpenBoxes(item);
    else if (int const needed = NeededToBuild(*item); needed > 0 && item->amount() >= needed)
        co_await BuildZur(item);
    else if (needed > 0)
        ShowNeeded({ItemContainerType::Item, item->itemId(), needed});
    else
        ShowDetails({ItemContainerType::Item, item->itemId(), item->amount()});
}

}
