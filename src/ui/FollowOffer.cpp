#include "ui/FollowOffer.h"

#include "api/Api.h"
#include "api/FriendApi.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/pictures/PicturePaths.h"
#include "data/runtime/RuntimeData.h"
#include "data/user/UserData.h"
#include "framework/assets/ExternalResources.h"

namespace ziz {

namespace {

using OtherUser = std::shared_ptr<data::user::UserFollow const>;

class NewFollowConfirmWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "windows/NewFollow";

    void Prepare(OtherUser other)
    {
        m_PlayerName->SetText(other->name);
        m_PlayerLv->SetText(fmt::format("Lv {}", Master::OrDefault(Master::PlayerExpMaster::GetLevelData(other->playerExp)).level));
        m_PlayerComment->SetText(other->unitComment);
        m_PlayerComment->Object().Parent()->SetActive(!other->unitComment.empty());
        ExternalResources::Show(m_PlayerIcon, PicturePaths::Pilot(other->playerIconId, PilotPicture::IconM)).Forget();
    }

private:
    Ref<Text> m_PlayerName, m_PlayerLv, m_PlayerComment;
    Ref<Image> m_PlayerIcon;

    FIELDS(NewFollowConfirmWindow, m_PlayerName, m_PlayerLv, m_PlayerComment, m_PlayerIcon)
};
CONTENT_COMPONENT(NewFollowConfirmWindow)

/// Why it isn't possible; none if it is.
std::optional<Notice> ObstacleTo(data::user::UserFollow const& other)
{
    auto const& status = RuntimeData::Instance()->userStatus;
    if (other.followerCount >= other.followerMax)
        return Notice::MaximumNumberOfFollowers;
    if (status->followCount >= status->followMax)
        return Notice::MaximumNumberOfFollows;
    if (IsFollowed(other))
        return Notice::AlreadyFollowed;
    return {};
}

}

bool IsFollowed(data::user::UserFollow const& other)
{
    return UserData::Instance()->userFollowData.followUserList.Get(other.userId) != nullptr;
}

Task<bool> FollowPlayer(OtherUser other)
{
    auto const answer = co_await DialogManager::Open<NewFollowConfirmWindow>(other);
    if (answer != WindowResult::Ok)
        co_return false;
    if (auto const obstacle = ObstacleTo(*other))
    {
        co_await WindowUtility::Show(*obstacle);
        co_return false;
    }
    auto const followed = co_await Api<FriendApi>().Follow(other->userId);
    co_return bool(followed);
}

Task<> OfferFollow(OtherUser lender)
{
    if (lender && !IsFollowed(*lender))
        co_await FollowPlayer(lender);
}

}
