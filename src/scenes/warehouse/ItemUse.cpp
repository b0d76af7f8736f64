#include "scenes/warehouse/ItemUse.h"

#include "api/Api.h"
#include "api/ItemApi.h"
#include "api/UnitApi.h"
#include "app/window/CannedWindows.h"
#include "app/window/WindowUtility.h"
#include "data/guide/Fuel.h"
#include "data/runtime/RuntimeData.h"
#include "scenes/warehouse/ItemCell.h"
#include "ui/FuelWindow.h"
#include "ui/details/Details.h"
#include "ui/window/ReceivedWindows.h"

namespace ziz {

namespace {

constexpr int MostAtOnce = 99;

Task<> OpenBoxes(std::shared_ptr<data::rt::Item> box)
{
    auto const answer = co_await DialogManager::Open<ItemsUseWindow>(box);
    if (answer.code != WindowResult::Ok)
        co_return;
    auto const reply = co_await Api<ItemApi>().ItemRandomPresentBox(box->itemId(), answer.data.count);
    if (reply)
        co_await ShowReceived(reply->items);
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

void ItemsUseWindow::Prepare(std::shared_ptr<data::rt::Item> used)
{
    data::rt::ItemContainer const goods{ItemContainerType::Item, used->itemId(), 1};
    item->Show(goods);
    name->SetText(goods.Name());
    description->SetText(goods.Description());
    int const held = used->amount();
    stepper->Set(1, 1, std::min(held, MostAtOnce));
    auto const tell = [this, held] { left->SetText(fmt::format("所持数  {} → {}", held, held - stepper->Count())); };
    stepper->onChange.Subscribe(*this, tell);
    tell();
}

void ItemsUseWindow::OnPressed(WindowResult code)
{
    result.count = stepper->Count();
    GeneralWindow::OnPressed(code);
}

Task<> UseItem(std::shared_ptr<data::rt::Item> item)
{
    auto const kind = item->MasterRow().itemKind;
    if (data::rt::IsExpired(*item))
        co_await WindowUtility::Tell("使用期限を過ぎています。");
    else if (kind == ItemKind::Stamina)
        co_await DialogManager::Open<FuelWindow>(0);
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
