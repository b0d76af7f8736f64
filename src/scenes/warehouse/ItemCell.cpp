#include "scenes/warehouse/ItemCell.h"

#include "data/TimeLeft.h"

namespace ziz {

CONTENT_COMPONENT(ItemCell)

void ItemCell::OnWake()
{
    item->tellsMore = false;
    button->onClick.Subscribe(*this, [this] { onChosen.Send(shown); });
}

Task<> ItemCell::Show(OwnedItem const& wanted)
{
    constexpr int mostShown = 9999;
    shown = wanted;
    item->Show({ItemContainerType::Item, shown->itemId(), std::min(shown->amount(), mostShown)});
    news->SetText(shown->isNew() ? "NEW" : "");
    built->SetText(CanBuild(*shown) ? "組立" : "");
    OnUpdate();
    co_return;
}

void ItemCell::OnUpdate()
{
    constexpr std::chrono::days hurry{1}, soon{4};
    if (!shown)
        return;
    auto const end = shown->ExpireDate();
    auto const left = end - ServerClock::NetworkDate();
    auto const text = end != DateTime() && left <= soon ? TimeLeftText(end) : "";
    urgent->SetText(left <= hurry ? text : "");
    limit->SetText(left <= hurry ? "" : text);
}

}
