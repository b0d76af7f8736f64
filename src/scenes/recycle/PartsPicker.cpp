#include "scenes/recycle/PartsPicker.h"

#include "app/window/DialogManager.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/ServerConstants.h"
#include "ui/details/Details.h"
#include "ui/shop/ItemUseWindows.h"

namespace ziz {

CONTENT_COMPONENT(PartsPicker)

/// A screen offers its things before it has woken: that would be too late to listen.
void PartsPicker::Offer(WorthOf worth, Filter listed)
{
    worthOf = std::move(worth);
    isListed = std::move(listed);
    rows->onNewRow = [this](SpendRow& row) {
        row.onChange.Subscribe(*this, [this, &row] { Choose(row.ItemId(), row.Count()); });
        if (asksHowMany)
            MakeAsk(row);
    };
    Show();
}

void PartsPicker::Choose(int itemId, int count)
{
    counts[itemId] = count;
    if (int(Chosen().size()) > ServerConstants::Instance().recyclePartsLimit)
        counts.erase(itemId);
    Show();
}

/// The whole cell is touched then, and held to hear of the item.
void PartsPicker::MakeAsk(SpendRow& row)
{
    row.Object().GetInChildren<ItemIcon>(true)->tellsMore = false;
    auto& button = *row.Object().Get<Button>();
    button.onClick.Subscribe(*this, [this, &row] { AskHowMany(row.ItemId()).EndWith(Token()).Forget(); });
    button.onLongPress.Subscribe(*this, [&row] { ShowDetails({ItemContainerType::Item, row.ItemId(), 1}); });
}

/// Whoever would rather not gives none.
Task<> PartsPicker::AskHowMany(int itemId)
{
    auto const item = RuntimeData::Instance()->itemData.GetItem(itemId);
    auto const answer = co_await DialogManager::Open<ItemsUseWindow>(item);
    Choose(itemId, answer.code == WindowResult::Ok ? answer.data.useAmount : 0);
}

std::vector<std::shared_ptr<data::rt::Item>> PartsPicker::Offered() const
{
    auto items = RuntimeData::Instance()->itemData.GetItemAll();
    std::erase_if(items, [this](auto const& item) { return item->amount() <= 0 || worthOf(*item) <= 0; });
    std::ranges::stable_sort(items, {}, [](auto const& item) {
        auto const& master = item->MasterRow();
        return std::pair(master.itemKind == ItemKind::VuverorKey, -int(master.rarity));
    });
    return items;
}

void PartsPicker::Show()
{
    auto items = Offered();
    if (isListed)
        std::erase_if(items, [this](auto const& item) { return !isListed(*item); });
    rows->Show(items, [this](SpendRow& row, auto const& item) {
        int& count = counts[item->itemId()];
        count = std::min(count, item->amount());
        row.Object().Find("stepper")->SetActive(!asksHowMany || count > 0);
        row.Show({.itemId = item->itemId(), .note = fmt::format("+{}　", worthOf(*item)), .count = count, .most = item->amount()});
    });
    nothing->SetActive(items.empty());
    onChange.Send();
}

void PartsPicker::Clear()
{
    counts.clear();
    Show();
}

int PartsPicker::Worth() const
{
    int total = 0;
    for (auto const& part : Chosen())
        total += part.amount * worthOf(*RuntimeData::Instance()->itemData.GetItem(part.itemId));
    return total;
}

std::vector<data::rt::ItemContainer> PartsPicker::Chosen() const
{
    std::vector<data::rt::ItemContainer> chosen;
    for (auto const& item : Offered())
        if (auto const count = counts.find(item->itemId()); count != counts.end() && count->second > 0)
            chosen.emplace_back(ItemContainerType::Item, item->itemId(), std::min(count->second, item->amount()));
    return chosen;
}

}
