#include "scenes/presents/PresentWindows.h"

#include "data/TimeLeft.h"

namespace ziz {

void PresentWindow::Prepare(Present present)
{
    auto const goods = GoodsIn(*present);
    auto const deadline = present->deadlineDate.Date();
    title->SetText(present->subject);
    itemName->SetText(goods.Name());
    itemQuantity->SetText("×" + fmt::to_string(goods.amount));
    content->SetText(present->content.empty() ? goods.Description() : present->content);
    itemDate->SetText(fmt::format("<size=45>{0:%Y}</size>\n{0:%m}/{0:%d}", present->sendDate.Date()));
    limitDate->SetText(EndText(deadline));
    limit->SetActive(deadline != DateTime());
    ShowGoods(*mailItem, *present);
}

void PresentsTakenWindow::Prepare(std::vector<AddItemResult> results)
{
    std::vector<data::rt::ItemContainer> received;
    for (auto const& result : results)
        if (result.IsReceived())
            for (auto const& goods : result.items)
                received.emplace_back(goods);
    auto const refused = std::ranges::count(results, AddItemResult::Restrictions, &AddItemResult::result);
    items->Show(received, [](ItemIcon& icon, auto const& goods) { icon.Show(goods); });
    restrictionsText->SetText(fmt::format("上限のため、{}個は受け取れませんでした。", refused));
    restrictionsText->SetActive(refused > 0);
}

}
