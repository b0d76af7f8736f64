#include "scenes/recycle/PartsPicker.h"

#include "data/runtime/RuntimeData.h"
#include "utility/Numbers.h"

namespace ziz {

CONTENT_COMPONENT(PartsPicker)

void PartsPicker::OnWake()
{
    rows->onNewRow = [this](SpendRow& row) {
        row.onChange.Subscribe(*this, [this, &row] {
            counts[row.ItemId()] = row.Count();
            onChange.Send();
        });
    };
}

void PartsPicker::Offer(WorthOf wanted)
{
    worthOf = std::move(wanted);
    Show();
}

void PartsPicker::Show()
{
    auto items = RuntimeData::Instance()->itemData.GetItemAll();
    std::erase_if(items, [this](auto const& item) { return item->amount() <= 0 || worthOf(*item) <= 0; });
    std::ranges::stable_sort(items, std::greater(), [](auto const& item) { return item->MasterRow().rarity; });
    rows->Show(items, [this](SpendRow& row, auto const& item) {
        int& count = counts[item->itemId()];
        count = std::min(count, item->amount());
        row.Show({.itemId = item->itemId(), .note = fmt::format("+{}　", GroupDigits(worthOf(*item))), .count = count, .most = item->amount()});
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
    for (auto const& row : rows->Rows())
        total += row->Count() * worthOf(*RuntimeData::Instance()->itemData.GetItem(row->ItemId()));
    return total;
}

std::vector<data::rt::ItemContainer> PartsPicker::Chosen() const
{
    std::vector<data::rt::ItemContainer> chosen;
    for (auto const& row : rows->Rows())
        if (row->Count() > 0)
            chosen.emplace_back(ItemContainerType::Item, row->ItemId(), row->Count());
    return chosen;
}

}
