#include "scenes/warehouse/ItemCell.h"

#include "data/TimeLeft.h"

namespace ziz {

CONTENT_COMPONENT(ItemCell)

void ItemCell::OnWake()
{
    item->tellsMore = false;
    button->onClick.Subscribe(*this, [this] { onChosen.Send(shown); });
}

/// There is room for one tag.
Task<> ItemCell::Show(OwnedItem const& wanted)
{
    constexpr std::chrono::days hurry{1};
    constexpr int mostShown = 9999;
    shown = wanted;
    auto const end = shown->ExpireDate();
    bool const isUrgent = end != DateTime() && end - ServerClock::NetworkDate() < hurry, canBuild = CanBuild(*shown);
    auto const left = TimeLeftText(end);
    item->Show({ItemContainerType::Item, shown->itemId(), std::min(shown->amount(), mostShown)});
    built->SetText(canBuild ? "組立" : "");
    urgent->SetText(isUrgent ? left : shown->isNew() && !canBuild ? "NEW" : "");
    limit->SetText(isUrgent || shown->isNew() ? "" : left);
    co_return;
}

}
