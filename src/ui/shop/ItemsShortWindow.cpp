#include "ui/shop/ItemsShortWindow.h"

#include "app/window/DialogManager.h"
#include "data/guide/Owned.h"
#include "data/runtime/RuntimeData.h"
#include "ui/details/ThingWindow.h"

namespace ziz {

CONTENT_COMPONENT(ShortItem)
CONTENT_COMPONENT(ItemsShortWindow)

void ShortItem::Show(data::rt::ItemContainer const& wanted)
{
    needed = wanted;
    auto const one = data::rt::ItemContainer(needed.itemType, needed.itemId, 1);
    m_Icon->tellsMore = false;
    m_Icon->Show(one);
    itemName->SetText(one.Name());
    m_Text_ItemNumber->Show(needed);
}

void ItemsShortWindow::Prepare(std::vector<data::rt::ItemContainer> needed, std::string message)
{
    showSeType = SEType::Warning;
    m_Text_Message->SetText(std::move(message));
    std::erase_if(needed, [](auto const& thing) { return thing.itemType != ItemContainerType::Item || data::rt::Shortage(thing) == 0; });
    m_Elements->onNewRow = [this](ShortItem& row) {
        row.wayButton->onClick.Subscribe(*this, [this, &row] { ShowWays(row.needed).EndWith(Token()).Forget(); });
    };
    m_Elements->Show(needed);
}

Task<> ItemsShortWindow::ShowWays(data::rt::ItemContainer item)
{
    RuntimeData::Instance()->targetItem.Set(item.itemId, item.amount);
    auto const answer = co_await DialogManager::Open<ThingWindow>(item);
    if (answer == WindowResult::Transition)
        OnPressed(answer);
}

}
