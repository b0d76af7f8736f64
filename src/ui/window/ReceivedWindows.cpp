#include "ui/window/ReceivedWindows.h"

#include "app/sound/Sound.h"
#include "data/runtime/RuntimeData.h"
#include "utility/Numbers.h"

namespace ziz {

namespace {

using Items = std::vector<data::rt::ItemContainer>;

Items Joined(Items const& received)
{
    Items joined;
    for (auto const& item : received)
    {
        auto const same = std::ranges::find_if(joined, [&](auto const& other) { return other.itemType == item.itemType && other.itemId == item.itemId; });
        if (same == joined.end())
            joined.push_back(item);
        else
            same->amount += item.amount;
    }
    return joined;
}

/// Those of this master row among the player's own.
int64_t Count(auto const& owned, int masterId)
{
    return std::ranges::count_if(owned, [&](auto const& one) { return one->MasterRow().id == masterId; });
}

int64_t Owned(data::rt::ItemContainer const& item)
{
    auto const& player = *RuntimeData::Instance();
    switch (item.itemType)
    {
    case ItemContainerType::Character: return Count(player.characters, item.itemId);
    case ItemContainerType::Zur: return Count(player.zurs, item.itemId);
    case ItemContainerType::Weapon: return Count(player.weapons, item.itemId);
    case ItemContainerType::Item: return player.itemData.getItemNum(item.itemId);
    case ItemContainerType::Money: return player.userStatus.Money();
    case ItemContainerType::Dia:
    case ItemContainerType::DiaPaid: return player.userStatus.Dia();
    case ItemContainerType::Stamina: return player.userStatus.Stamina();
    case ItemContainerType::RecyclePoint: return player.userStatus->recyclePoint;
    case ItemContainerType::EventPoint: return player.userStatus.GetEventPoint(item.param2);
    default: return 0;
    }
}

}

void GetItemResultWindow::Prepare(Items received, std::string text)
{
    message->SetText(std::move(text));
    received = Joined(received);
    std::ranges::stable_sort(received, std::greater(), &ItemIcon::RarityOf);
    items->Show(received);
}

void GetItemResultSingleWindow::Prepare(data::rt::ItemContainer received)
{
    constexpr int receivedSound = 6687;
    Sound::Se(receivedSound);
    item->Show(received);
    numberOfItemsText->SetText(GroupDigits(Owned(received)));
}

}
