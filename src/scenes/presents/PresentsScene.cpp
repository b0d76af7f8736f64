#include "scenes/presents/PresentsScene.h"

#include "api/Api.h"
#include "api/ItemApi.h"
#include "api/SyncApi.h"
#include "app/window/WindowUtility.h"
#include "data/local/SortBy.h"
#include "data/runtime/ListFilter.h"
#include "data/runtime/MissionData.h"
#include "data/runtime/PlayerChanges.h"
#include "data/system/ServerConstants.h"
#include "data/user/UserData.h"
#include "scenes/presents/PresentWindows.h"
#include "ui/HangarFull.h"
#include "ui/window/ReceivedWindows.h"

namespace ziz {

CONTENT_COMPONENT(PresentsView)

namespace {

constexpr char const* NoRoom = "上限のため受け取ることができませんでした。";

bool HasRarity(ItemContainerType type)
{
    using enum ItemContainerType;
    return type == Character || type == Zur || type == Weapon || type == Item;
}

/// In the order of the sort window's labels.
int64_t KeyOf(UserMail const& present, int sortedBy)
{
    auto const goods = GoodsIn(present);
    switch (sortedBy)
    {
    case 1: return present.deadlineDate.Date().ticks;
    case 2: return int64_t(ItemIcon::RarityOf(goods));
    case 3: return int64_t(present.itemType) * 1'000'000 + (goods.Item() ? int64_t(goods.Item()->itemKind) : 0);
    default: return present.sendDate.Date().ticks;
    }
}

/// What has no rarity comes last in both orders.
void Sort(std::vector<Present>& presents, LocalData::SortData const& sort)
{
    constexpr int byRarity = 2;
    auto const key = [&](Present const& present) { return std::pair(KeyOf(*present, sort.index), present->id); };
    SortBy(sort, presents, key);
    if (sort.index == byRarity)
        std::ranges::stable_partition(presents, [](auto const& present) { return HasRarity(present->itemType); });
}

/// Where the player can make room, he is led there.
Task<> TellOfNoRoom(ItemContainerType type)
{
    if (type == ItemContainerType::Zur || type == ItemContainerType::Weapon)
    {
        bool const hasRoom = co_await HasRoomFor(type, "受け取ることができません");
        if (!hasRoom)
            co_return;
    }
    co_await WindowUtility::Tell(NoRoom);  // though perhaps for a part of it
}

}

void PresentsView::Open()
{
    listBar->Use("MailBox", "MailBox");
    listBar->onChange.Subscribe(*this, [this] { Refresh(); });
    presents->SetCells<PresentRow>("presents/Row", [this](PresentRow& row) {
        row.onOpen.Subscribe(*this, [this](Present present) { Take(std::move(present)).EndWith(Token()).Forget(); });
    });
    PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts changed) {
        if (changed.Has(PlayerPart::Mails))
            Refresh();
    });
    changeMail->onClick.Subscribe(*this, [this] { SwitchLists(); });
    bulk->OnClick(*this, &PresentsView::TakeAll);
    deleteHistory->OnClick(*this, &PresentsView::DeleteHistory);
    Refresh();
}

std::vector<Present> PresentsView::Presents(bool areRead) const
{
    auto found = UserData::Instance()->userMailData.data;
    std::erase_if(found, [&](auto const& present) { return present->readFlag != areRead || (!areRead && data::rt::IsOver(*present)); });
    return found;
}

void PresentsView::Refresh()
{
    auto shown = Presents(isHistory);
    nothing->SetText(shown.empty() ? "プレゼントはありません" : "当てはまるものがありません");
    std::erase_if(shown, [&](auto const& present) { return !data::rt::Passes(listBar->Filter(), GoodsIn(*present)); });
    Sort(shown, listBar->Sort());
    nothing->SetActive(shown.empty());
    presents->SetRows(std::move(shown));
    presents->ScrollTo(0);

    auto const waiting = Presents(false).size();
    listName->SetText(isHistory ? "受信履歴" : "受信メール");
    changeMail->SetText(isHistory ? "受信メール" : "受信履歴");
    mailNumText->SetText(fmt::format("{}", waiting));
    mailMaxText->SetText(fmt::format("/{}", ServerConstants::Instance().mailMax));
    bulk->SetActive(!isHistory);
    bulk->SetInteractable(waiting > 0);
    deleteHistory->SetActive(isHistory);
    deleteHistory->SetInteractable(!Presents(true).empty());
}

void PresentsView::SwitchLists()
{
    isHistory = !isHistory;
    Refresh();
}

Task<> PresentsView::Take(Present present)
{
    auto const answer = co_await DialogManager::Open<PresentWindow>(present);
    if (answer != WindowResult::Ok)
        co_return;
    std::vector<int64_t> const ids{present->id};
    auto const reply = co_await Api<ItemApi>().MailRead(ids);
    if (!reply || reply->readMailResult.empty())
        co_return Refresh();

    auto const& result = reply->readMailResult.front();
    if (result.IsReceived())
        for (auto const& goods : result.items)
            co_await DialogManager::Open<GetItemResultSingleWindow>(data::rt::ItemContainer(goods));
    else if (result.result == AddItemResult::Restrictions)
        co_await TellOfNoRoom(present->itemType);
    else
        co_await WindowUtility::Tell("受け取り期限を過ぎています。");
    Refresh();
}

Task<> PresentsView::TakeAll()
{
    auto const reply = co_await Api<ItemApi>().MailReadAll();
    if (!reply)
        co_return;
    if (std::ranges::any_of(reply->readMailResult, &AddItemResult::IsReceived))
        co_await DialogManager::Open<PresentsTakenWindow>(reply->readMailResult);
    else
        co_await WindowUtility::Tell(NoRoom);
    Refresh();
}

Task<> PresentsView::DeleteHistory()
{
    co_await Api<ItemApi>().MailDelete();
    Refresh();
}

Task<> PresentsScene::Prepare(bool)
{
    co_await Api<SyncApi>().MailInfo();
    LoadTemplate<PresentsView>("presents/Presents", Object()).Open();
}

}
