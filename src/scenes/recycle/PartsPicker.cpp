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
    auto const known = std::ranges::find(chosen, itemId, &data::rt::ItemContainer::itemId);
    if (known != chosen.end())
        known->amount = count;
    else if (int(chosen.size()) < ServerConstants::Instance().recyclePartsLimit)
        chosen.emplace_back(ItemContainerType::Item, itemId, count);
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

std::vector<std::shared_ptr<data::rt::Item>> PartsPicker::Listed() const
{
    auto items = RuntimeData::Instance()->itemData.GetItemAll();
    std::erase_if(items, [this](auto const& item) { return item->amount() <= 0 || worthOf(*item) <= 0 || !isListed(*item); });
    std::ranges::stable_sort(items, {}, [](auto const& item) {
        auto const& master = item->MasterRow();
        return std::pair(master.itemKind == ItemKind::VuverorKey, -int(master.rarity));
    });
    return items;
}

void PartsPicker::Show()
{
    chosen = Chosen();
    auto const items = Listed();
    rows->Show(items, [this](SpendRow& row, auto const& item) {
        auto const found = std::ranges::find(chosen, item->itemId(), &data::rt::ItemContainer::itemId);
        int const count = found == chosen.end() ? 0 : found->amount;
        row.Object().Find("stepper")->SetActive(!asksHowMany || count > 0);
        row.Show({.itemId = item->itemId(), .note = fmt::format("+{}　", worthOf(*item)), .count = count, .most = item->amount()});
    });
    nothing->SetActive(items.empty());
    onChange.Send();
}

void PartsPicker::Clear()
{
    chosen.clear();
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
    auto owned = chosen;
    for (auto& part : owned)
        part.amount = std::min(part.amount, RuntimeData::Instance()->itemData.getItemNum(part.itemId));
    std::erase_if(owned, [](auto const& part) { return part.amount <= 0; });
    return owned;
}

}
