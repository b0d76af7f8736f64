#include "scenes/warehouse/ItemCell.h"

#include "data/TimeLeft.h"

namespace ziz {

CONTENT_COMPONENT(ItemCell)

int NeededToBuild(data::rt::Item const& item)
{
    auto const& master = item.MasterRow();
    return master.itemKind == ItemKind::Fragment ? master.param_2 : 0;
}

void ItemCell::OnWake()
{
    item->tellsMore = false;
    button->onClick.Subscribe(*this, [this] { onChosen.Send(shown); });
}

Task<> ItemCell::Show(OwnedItem const& wanted)
{
    constexpr std::chrono::days hurry{1};
    shown = wanted;
    auto const end = shown->ExpireDate();
    bool const isUrgent = end != DateTime() && end - ServerClock::NetworkDate() < hurry;
    bool const canBuild = NeededToBuild(*shown) > 0 && shown->amount() >= NeededToBuild(*shown);
    item->Show({ItemContainerType::Item, shown->itemId(), shown->amount()});
    urgent->SetText(isUrgent ? TimeLeftText(end) : shown->isNew() ? "NEW" : "");
    limit->SetText(isUrgent || end == DateTime() ? "" : TimeLeftText(end));
    built->SetText(canBuild ? "組立" : "");
    co_return;
}

}
