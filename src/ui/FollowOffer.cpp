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

using Lender = std::shared_ptr<data::user::UserFollow const>;

class NewFollowConfirmWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "windows/NewFollow";

    void Prepare(Lender lender)
    {
        m_PlayerName->SetText(lender->name);
        m_PlayerLv->SetText(fmt::format("Lv {}", Master::OrDefault(Master::PlayerExpMaster::GetLevelData(lender->playerExp)).level));
        m_PlayerComment->SetText(lender->unitComment.empty() ? lender->message : lender->unitComment);
        ExternalResources::Show(m_PlayerIcon, PicturePaths::Pilot(lender->playerIconId, PilotPicture::IconM)).Forget();
    }

private:
    Ref<Text> m_PlayerName, m_PlayerLv, m_PlayerComment;
    Ref<Image> m_PlayerIcon;

    FIELDS(NewFollowConfirmWindow, m_PlayerName, m_PlayerLv, m_PlayerComment, m_PlayerIcon)
};
CONTENT_COMPONENT(NewFollowConfirmWindow)

/// Why it isn't possible; none if it is.
std::optional<Notice> ObstacleTo(data::user::UserFollow const& lender)
{
    auto const& status = RuntimeData::Instance()->userStatus;
    if (lender.followerCount >= lender.followerMax)
        return Notice::MaximumNumberOfFollowers;
    if (status->followCount >= status->followMax)
        return Notice::MaximumNumberOfFollows;
    return {};
}

}

bool IsFollowed(data::user::UserFollow const& other)
{
    return UserData::Instance()->userFollowData.followUserList.Get(other.userId) != nullptr;
}

Task<> OfferFollow(Lender lender)
{
    if (!lender || IsFollowed(*lender))
        co_return;
    for (;;)
    {
        auto const answer = co_await DialogManager::Open<NewFollowConfirmWindow>(lender);
        if (answer != WindowResult::Ok)
            co_return;
        if (auto const obstacle = ObstacleTo(*lender))
            co_return co_await WindowUtility::Show(*obstacle);
        // What went wrong has been told; the player may try again.
        auto const followed = co_await Api<FriendApi>().Follow(lender->userId);
        if (followed)
            co_return;
    }
}

}
