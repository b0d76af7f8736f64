#include "scenes/presents/PresentWindows.h"

namespace ziz {

void PresentWindow::Prepare(Present present)
{
    auto const goods = GoodsIn(*present);
    title->SetText(present->subject);
    itemName->SetText(goods.Name());
    itemQuantity->SetText("×" + fmt::to_string(goods.amount));
    content->SetText(present->content);
    itemDate->SetText(fmt::format("<size=45>{0:%Y}</size>\n{0:%m}/{0:%d}", present->sendDate.Date()));
    ShowGoods(*mailItem, *present);
}

void PresentsTakenWindow::Prepare(std::vector<AddItemResult> results)
{
    std::vector<data::rt::ItemContainer> received;
    for (auto const& result : results)
        if (result.IsReceived())
            for (auto const& goods : result.items)
                received.emplace_back(goods);
    items->Show(received, [](ItemIcon& icon, auto const& goods) { icon.Show(goods); });
    restrictionsText->SetActive(std::ranges::count(results, AddItemResult::Restrictions, &AddItemResult::result) > 0);
}

}
