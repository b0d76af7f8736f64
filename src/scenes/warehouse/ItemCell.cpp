#include "scenes/warehouse/ItemCell.h"

#include "data/TimeLeft.h"

namespace ziz {

CONTENT_COMPONENT(ItemCell)

void ItemCell::OnWake()
{
    item->tellsMore = false;
    button->onClick.Subscribe(*this, [this] { onChosen.Send(shown); });
}

/// There is room for one tag. What ends in a few days is told before what is new.
Task<> ItemCell::Show(OwnedItem const& wanted)
{
    constexpr std::chrono::days hurry{1}, soon{4};
    constexpr int mostShown = 9999;
    shown = wanted;
    auto const end = shown->ExpireDate();
    auto const endsWithin = [&](TimeSpan time) { return end != DateTime() && end - ServerClock::NetworkDate() <= time; };
    bool const isUrgent = endsWithin(hurry), isSoon = endsWithin(soon), isNews = shown->isNew() && !isSoon;
    bool const canBuild = CanBuild(*shown);
    auto const left = TimeLeftText(end);
    item->Show({ItemContainerType::Item, shown->itemId(), std::min(shown->amount(), mostShown)});
    built->SetText(canBuild ? "組立" : "");
    urgent->SetText(isUrgent ? left : isNews && !canBuild ? "NEW" : "");
    limit->SetText(isSoon && !isUrgent ? left : "");
    co_return;
}

}
