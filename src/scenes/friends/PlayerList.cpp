#include "scenes/friends/PlayerList.h"

#include "api/Api.h"
#include "api/FriendApi.h"
#include "app/sound/SoundUtility.h"
#include "app/window/CannedWindows.h"
#include "app/window/WindowUtility.h"
#include "data/runtime/PlayerChanges.h"
#include "data/runtime/RuntimeData.h"
#include "data/tracking/EngagementManager.h"
#include "data/user/UserData.h"
#include "platform/Clock.h"
#include "scenes/friends/PlayerPages.h"

namespace ziz {

CONTENT_COMPONENT(PlayerList)

namespace {

/// Leaving the screen doesn't shorten it.
double mayLookAgainAt = 0;

UserFollowData const& ListOf(Circle circle)
{
    auto const& user = *UserData::Instance();
    switch (circle)
    {
    case Circle::Followed: return user.userFollowData;
    case Circle::Followers: return user.userFollowerData;
    case Circle::Others: return user.userFollowQuestData;
    default: return user.userFollowFoundData;
    }
}

/// In the order of the sort window's labels.
int64_t KeyOf(data::rt::FollowUser const& player, int sortedBy)
{
    switch (sortedBy)
    {
    case 1: return player.Level();
    case 2: return int64_t(player.unit.character->MasterRow().rarity);
    case 3: return player.unit.character->Level();
    case 4: return player.unit.StaminaRaw();
    case 5: return player.IsMutual();
    default: return player.userData->lastLoginDate.Date().ticks;
    }
}

}

void PlayerList::Open(Scenes scene, Circle first)
{
    screen = scene;
    players->SetCells<PlayerCell>("friends/Player", [this](PlayerCell& cell) {
        cell.look = &look;
        cell.onTouch.Subscribe(*this, [this](OtherPlayer player, PlayerTouch part) { onTouch.Send(std::move(player), part); });
        cell.onHold.Subscribe(*this, [this](OtherPlayer const& player, PlayerTouch part) { OpenPage(player, part); });
    });
    listBar->Use("", "FollowFollower");
    listBar->onChange.Subscribe(*this, [this] {
        isAsFound = false;
        ShowFromStart();
    });
    PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts changed) {
        if (changed.Has(PlayerPart::Friends))
            Refresh();
    });
    refreshButton->OnClick(*this, &PlayerList::LookAtOthers);
    tabs->Initialize(int(first), [this](int tab, int previous) {
        Show(Circle(tab));
        if (previous != TabToggleController::None && IsOwn(circle))
            Api<FriendApi>().FriendInfo().Forget();  // others may have come or gone meanwhile
    });
}

void PlayerList::Show(Circle wanted)
{
    circle = wanted;
    look.isOwn = IsOwn(circle);
    foundTab->SetActive(circle == Circle::Found);
    if (IsOwn(circle))
        Tracking::EngagementManager::Instance().Track(circle == Circle::Followed ? "[Display]follow" : "[Display]follower");
    onCircle.Send();
    ShowFromStart();
}

/// The server's order holds for whom it recommends, and for whom the player has just found.
std::vector<OtherPlayer> PlayerList::Players() const
{
    auto found = data::rt::FollowUsers(ListOf(circle));
    std::erase_if(found, [](auto const& player) { return !player->unit.isValid(); });
    if (circle == Circle::Others || (circle == Circle::Found && isAsFound))
        return found;
    auto const& sort = listBar->Sort();
    std::ranges::stable_sort(found, {}, [&](OtherPlayer const& player) { return KeyOf(*player, sort.index); });
    if (!sort.IsAscending())
        std::ranges::reverse(found);
    return found;
}

void PlayerList::Refresh()
{
    auto shown = Players();
    ShowCount();
    nothing->SetActive(shown.empty());
    listBar->SetActive(circle != Circle::Others);
    refreshButton->SetActive(circle == Circle::Others);
    players->SetRows(std::move(shown));
}

void PlayerList::TurnFuel()
{
    look.showsFuel = !look.showsFuel;
    Refresh();
}

void PlayerList::ShowFromStart()
{
    Refresh();
    players->ScrollTo(0);
}

void PlayerList::ShowCount() const
{
    auto const& status = RuntimeData::Instance()->userStatus;
    counter->SetActive(IsOwn(circle));
    followFollowerNum->SetText(fmt::format("{}", ListOf(circle).followUserList.data.size()));
    followFollowerMax->SetText(fmt::format("/{}", circle == Circle::Followed ? status->followMax : status->followerMax));
}

void PlayerList::OnUpdate()
{
    int const left = int(std::ceil(mayLookAgainAt - GetClock().unscaledTime));
    refreshButton->SetInteractable(left <= 0);
    refreshButton->SetText(left > 0 ? fmt::format("{}<size=30>秒</size>", left) : "更新");
}

Task<> PlayerList::LookAtOthers()
{
    constexpr double rest = 30;
    mayLookAgainAt = GetClock().unscaledTime + rest;
    co_await Api<FriendApi>().FriendRandom();
    ShowFromStart();
}

Task<> PlayerList::Search()
{
    constexpr int longest = 20;
    std::string const question = "プレイヤーIDか名前を入れてください";
    std::string typed;
    while (true)
    {
        auto const answer = co_await DialogManager::Open<PlayerInputWindow>(question, longest, typed);
        if (answer.code != WindowResult::Ok)
            co_return;
        typed = answer.data.inputText;
        auto const reply = co_await Api<FriendApi>().FindPlayer(typed);
        if (reply && !data::rt::FollowUsers(UserData::Instance()->userFollowFoundData).empty())
            break;
        co_await WindowUtility::Tell("該当するプレイヤーが見つかりませんでした。");
        if (reply)
            co_return;
    }
    isAsFound = true;
    Choose(Circle::Found);
    ShowFromStart();
}

/// Whoever has come anew is so no longer once he was looked at.
void PlayerList::OpenPage(OtherPlayer const& player, PlayerTouch part)
{
    auto const record = player->userData;
    SoundUtility::PlaySE(SEType::Open);
    OpenPageOf(player, part, screen, circle == Circle::Found);
    if (!record->isNew || !record->bFollower)
        return;
    Api<FriendApi>().FollowClearFlags(record).Forget();
    Refresh();
}

}
