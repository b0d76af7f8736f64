#include "scenes/warehouse/ItemCell.h"

#include "data/system/ServerClock.h"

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
    news->SetText(data::rt::IsWorthALook(*shown) ? "NEW" : "");
    built->SetText(CanBuild(*shown) ? "組立" : "");
    OnUpdate();
    co_return;
}

/// In whole days, and on the last one in whole hours.
void ItemCell::OnUpdate()
{
    using namespace std::chrono;
    constexpr days soon{4};
    if (!shown)
        return;
    auto const end = shown->ExpireDate();
    auto const left = end - ServerClock::NetworkDate();
    bool const isShown = end != DateTime() && left <= soon;
    auto const daysLeft = floor<days>(left).count();
    limit->SetText(isShown && daysLeft > 0 ? fmt::format("あと{}日", daysLeft) : "");
    urgent->SetText(isShown && daysLeft <= 0 ? fmt::format("あと{:02}時間", std::max<int64_t>(floor<hours>(left).count(), 0)) : "");
}

}
