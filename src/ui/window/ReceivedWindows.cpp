#include "ui/window/ReceivedWindows.h"

#include "app/sound/Sound.h"
#include "app/window/DialogManager.h"
#include "data/guide/Owned.h"

namespace ziz {

namespace {

using Items = std::vector<data::rt::ItemContainer>;

Items Joined(Items const& received, bool joinsWeapons = true)
{
    Items joined;
    for (auto const& item : received)
    {
        auto const same = std::ranges::find_if(joined, [&](auto const& other) { return other.itemType == item.itemType && other.itemId == item.itemId; });
        if (same == joined.end() || (item.itemType == ItemContainerType::Weapon && !joinsWeapons))
            joined.push_back(item);
        else
            same->amount += item.amount;
    }
    return joined;
}

/// What has no rarity, such as money, comes last.
int RankOf(data::rt::ItemContainer const& item)
{
    bool const isRanked = item.Character() || item.Zur() || item.Weapon() || item.Item();
    return isRanked ? int(ItemIcon::RarityOf(item)) : 0;
}

}

void GetItemResultWindow::Prepare(Items received, std::string text, bool isFromBox)
{
    message->SetText(std::move(text));
    received = Joined(received, !isFromBox);
    std::ranges::stable_sort(received, std::greater(), RankOf);
    items->enter = &Motion::EnterReward;
    items->onNewRow = [isFromBox](ItemIcon& icon) { icon.hasRoutes = isFromBox; };
    items->Show(received, [isFromBox](ItemIcon& icon, auto const& item) {
        icon.alwaysCounts = !isFromBox || !item.Weapon();  // each weapon has a place of its own there
        icon.Show(item);
    });
}

void GetItemResultSingleWindow::Prepare(data::rt::ItemContainer received)
{
    constexpr int receivedSound = 6687;
    Sound::Se(receivedSound);
    item->Show(received);
    if (received.itemType == ItemContainerType::DiaPaid)
        received.itemType = ItemContainerType::Dia;  // whoever has some of both counts them together
    numberOfItemsText->SetText(fmt::to_string(data::rt::OwnedNumber(received)));
}

Task<> ShowReceived(std::vector<Goods> goods)
{
    Items received;
    for (auto const& one : goods)
        received.emplace_back(one);
    received = Joined(received);
    if (received.size() == 1)
        co_await DialogManager::Open<GetItemResultSingleWindow>(received.front());
    else if (!received.empty())
        co_await DialogManager::Open<GetItemResultWindow>(std::move(received));
}

}
