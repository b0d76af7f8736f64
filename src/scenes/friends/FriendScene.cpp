#include "scenes/friends/FriendScene.h"

#include "api/Api.h"
#include "api/FriendApi.h"
#include "app/scene/Ways.h"
#include "app/scene/argument/MyPageMainSceneArgument.h"
#include "app/window/CannedWindows.h"
#include "app/window/WindowUtility.h"
#include "data/local/SortBy.h"
#include "data/runtime/PlayerChanges.h"
#include "data/runtime/RuntimeData.h"
#include "data/user/UserData.h"
#include "platform/Clock.h"
#include "platform/ui/Canvas.h"

namespace ziz {

CONTENT_COMPONENT(FriendView)

namespace {

/// In the order of the tabs.
enum class Circle { Followed, Followers, Others };

ziz::UserFollowData const& ListOf(Circle circle)
{
    auto const& user = *UserData::Instance();
    return circle == Circle::Followed ? user.userFollowData : circle == Circle::Followers ? user.userFollowerData : user.userFollowQuestData;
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

void ShowPage(OtherPlayer player, bool isFound)
{
    MyPageMainSceneArgument argument;
    argument.followUserData = std::move(player);
    argument.search = isFound;
    Ways::To(std::move(argument));
}

}

void FriendView::Open()
{
    players->SetCells<PlayerCell>("friends/Player", [this](PlayerCell& cell) {
        cell.onChosen.Subscribe(*this, [this](OtherPlayer player) { Touch(std::move(player)); });
    });
    listBar->Use("", "FollowFollower");
    listBar->onChange.Subscribe(*this, [this] { Refresh(); });
    PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts changed) {
        if (changed.Has(PlayerPart::Friends))
            Refresh();
    });
    releaseButton->onClick.Subscribe(*this, [this] { SetMode(Mode::Release); });
    lockButton->onClick.Subscribe(*this, [this] { SetMode(Mode::Lock); });
    modeEnd->onClick.Subscribe(*this, [this] { SetMode(Mode::Look); });
    refreshButton->OnClick(*this, &FriendView::LookAtOthers);
    searchButton->OnClick(*this, &FriendView::Search);
    tabs->Initialize(tabs->Remember("Friends", 0), [this](int, int) { SetMode(Mode::Look); });
}

std::vector<OtherPlayer> FriendView::Players() const
{
    auto found = data::rt::FollowUsers(ListOf(Circle(tabs->Current())));
    std::erase_if(found, [](auto const& player) { return !player->unit.isValid(); });
    auto const& sort = listBar->Sort();
    auto const key = [&](OtherPlayer const& player) { return KeyOf(*player, sort.index); };
    SortBy(sort, found, key);
    return found;
}

void FriendView::Refresh()
{
    auto const circle = Circle(tabs->Current());
    auto const& status = RuntimeData::Instance()->userStatus;
    auto shown = Players();
    counter->SetActive(circle != Circle::Others);
    followFollowerNum->SetText(fmt::format("{}", ListOf(circle).followUserList.data.size()));
    followFollowerMax->SetText(fmt::format("/{}", circle == Circle::Followed ? status->followMax : status->followerMax));
    nothing->SetActive(shown.empty());
    releaseButton->SetActive(circle != Circle::Others);
    lockButton->SetActive(circle != Circle::Others);
    refreshButton->SetActive(circle == Circle::Others);
    players->SetRows(std::move(shown));
}

void FriendView::SetMode(Mode wanted)
{
    mode = wanted;
    tools->SetActive(mode == Mode::Look);
    modePanel->SetActive(mode != Mode::Look);
    modeText->SetText(mode == Mode::Release ? "外す相手をタッチしてください" : "鍵をかける相手をタッチしてください");
    Refresh();
}

void FriendView::Touch(OtherPlayer player)
{
    if (mode == Mode::Release)
        return Release(std::move(player)).Forget();
    if (mode == Mode::Lock)
        return Lock(std::move(player)).Forget();
    ShowPage(std::move(player), Circle(tabs->Current()) == Circle::Others);
}

Task<> FriendView::Release(OtherPlayer player)
{
    constexpr std::chrono::days resting{3};
    auto const& record = player->userData;
    if (record->isLocked)
        co_return co_await WindowUtility::Tell("鍵がかかっているため、外せません。");
    if (record->bFollower && ServerClock::NetworkDate() - record->lastLoginDate.Date() < resting)
        co_return co_await WindowUtility::Tell("最近遊んだフォロワーは外せません。");
    auto const question = fmt::format("{}さんを外しますか？", record->name);
    std::string const title = "確認";
    auto const answer = co_await DialogManager::Open<ConfirmWindow>(question, title, false);
    if (answer != WindowResult::Ok)
        co_return;
    co_await Api<FriendApi>().Unfollow(record);
    Refresh();
}

Task<> FriendView::Lock(OtherPlayer player)
{
    co_await Api<FriendApi>().FollowLock(player->userData, !player->userData->isLocked);
    Refresh();
}

Task<> FriendView::Search()
{
    constexpr int longest = 20;
    std::string const question = "プレイヤーIDか名前を入れてください";
    auto const answer = co_await DialogManager::Open<PlayerInputWindow>(question, longest);
    if (answer.code != WindowResult::Ok || answer.data.inputText.empty())
        co_return;
    auto const reply = co_await Api<FriendApi>().FindPlayer(answer.data.inputText);
    auto const found = data::rt::FollowUsers(UserData::Instance()->userFollowFoundData);
    if (!reply || found.empty())
        co_return co_await WindowUtility::Tell("プレイヤーが見つかりませんでした。");
    ShowPage(found.front(), true);
}

/// Not more often than every half a minute.
Task<> FriendView::LookAtOthers()
{
    constexpr double rest = 30;
    if (GetClock().unscaledTime < mayLookAgainAt)
        co_return co_await WindowUtility::Tell("少し待ってから、もう一度お試しください。");
    mayLookAgainAt = GetClock().unscaledTime + rest;
    co_await Api<FriendApi>().FriendRandom();
    Refresh();
    players->ScrollTo(0);
}

Task<> FriendScene::Prepare(bool)
{
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
    co_await Api<FriendApi>().FriendInfo();
    co_await Api<FriendApi>().FriendRandom();
    Object().GetOrAdd<Canvas>();
    LoadTemplate<FriendView>("friends/Friends", Object()).Open();
}

}
