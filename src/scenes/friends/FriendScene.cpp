#include "scenes/friends/FriendScene.h"

#include "api/Api.h"
#include "api/FriendApi.h"
#include "app/window/CannedWindows.h"
#include "app/window/WindowUtility.h"
#include "data/guide/Followers.h"
#include "platform/content/Template.h"
#include "ui/FollowOffer.h"
#include "utility/Text.h"

namespace ziz {

CONTENT_COMPONENT(FriendView)

void FriendView::Open()
{
    releaseButton->onClick.Subscribe(*this, [this] { SetMode(Mode::Release); });
    lockButton->onClick.Subscribe(*this, [this] { SetMode(Mode::Lock); });
    modeEnd->onClick.Subscribe(*this, [this] { SetMode(Mode::Look); });
    payCostDisplayButton->onClick.Subscribe(*this, [this] { list->TurnFuel(); });
    searchButton->OnClick(*list, &PlayerList::Search);
    list->onTouch.Subscribe(*this, [this](OtherPlayer player, PlayerTouch part) { Touch(std::move(player), part); });
    list->onCircle.Subscribe(*this, [this] { TurnTo(list->Shown()); });
    list->Open(Scenes::FollowFollower_FollowFollower, Circle::Followed);
}

/// They are for those who are listed.
void FriendView::OnUpdate()
{
    for (auto const& tool : {releaseButton, lockButton, payCostDisplayButton})
        tool->SetInteractable(!list->IsEmpty());
}

/// Whoever locks some of those he follows may go on with his followers.
void FriendView::TurnTo(Circle circle)
{
    constexpr int aboutFriends = 170, aboutSearch = 171;
    header->helpId = circle == Circle::Found ? aboutSearch : aboutFriends;
    list->look.showsFuel = false;
    SetMode(mode == Mode::Lock && IsOwn(circle) ? Mode::Lock : Mode::Look);
}

void FriendView::SetMode(Mode wanted)
{
    bool const isOwn = IsOwn(list->Shown());
    mode = wanted;
    tools->SetActive(mode == Mode::Look);
    modePanel->SetActive(mode != Mode::Look);
    modeText->SetText(mode == Mode::Release ? "外す相手をタッチしてください" : "鍵をかける相手をタッチしてください");
    releaseButton->SetActive(isOwn);
    lockButton->SetActive(isOwn);
    searchButton->SetActive(list->Shown() != Circle::Followers);
}

void FriendView::Touch(OtherPlayer player, PlayerTouch part)
{
    if (part && mode == Mode::Release)
        return Release(std::move(player)).EndWith(Token()).Forget();
    if (part && mode == Mode::Lock)
        return Lock(std::move(player)).EndWith(Token()).Forget();
    if (part && list->Shown() == Circle::Found)
        return Follow(std::move(player)).EndWith(Token()).Forget();
    list->OpenPage(player, part);
}

Task<> FriendView::Follow(OtherPlayer player)
{
    bool const isFollowed = co_await FollowPlayer(player->userData);
    if (isFollowed)
        list->Choose(Circle::Followed);
}

Task<> FriendView::Release(OtherPlayer player)
{
    auto const& record = player->userData;
    if (record->isLocked)
        co_return;
    if (record->bFollower && !data::rt::MayLetGo(record->lastLoginDate.Date()))
        co_return co_await WindowUtility::Tell(
            "フォロワー登録解除の有効条件を満たしていないため\n解除できませんでした。\n\nー有効条件ー\n最終ログインから3日経過");
    auto const question = fmt::format("{}の登録を解除しますか？", Replace(record->name, "<", "＜"));  // which may look like a tag
    std::string const title = "確認";
    auto const answer = co_await DialogManager::Open<ConfirmWindow>(question, title, false);
    if (answer != WindowResult::Ok)
        co_return;
    co_await Api<FriendApi>().Unfollow(record);
    SetMode(Mode::Look);
    list->Refresh();
}

Task<> FriendView::Lock(OtherPlayer player)
{
    bool const isLocked = !player->userData->isLocked;
    auto const done = co_await Api<FriendApi>().FollowLock(player->userData, isLocked);
    auto const told = fmt::format("<size=40>{}</size>\n{}を{}しました。", isLocked ? "LOCK" : "UNLOCK", RemoveTag(player->userData->name),
                                  isLocked ? "ロック" : "アンロック");
    if (done)
        co_await DialogManager::Open<MomentaryMessageWindow>(told);
    list->Refresh();
}

Task<> FriendScene::Prepare(bool)
{
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
    co_await Api<FriendApi>().FriendInfo();
    co_await Api<FriendApi>().FriendRandom();
    LoadTemplate<FriendView>("friends/Friends", Object()).Open();
}

Task<> FriendScene::OnTransition()
{
    if (auto const callback = std::exchange(Argument().onTransitionCallback, nullptr))
        callback();
    co_return;
}

}
