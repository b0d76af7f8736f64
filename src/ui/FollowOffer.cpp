#include "ui/FollowOffer.h"

#include "api/Api.h"
#include "api/FriendApi.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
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

/// Why it isn't possible; empty if it is.
std::string ObstacleTo(data::user::UserFollow const& lender)
{
    auto const& status = RuntimeData::Instance()->userStatus;
    auto const known = UserData::Instance()->GetFollow(lender.userId);
    if (lender.followerCount >= lender.followerMax)
        return "相手のフォロワー数に空きがないため\nフォローすることができませんでした。";
    if (status->followCount >= status->followMax)
        return "自身のフォロー数に空きがないため\nフォローすることが出来ません。";
    if (known && known->isFollow)
        return "すでにフォロー済みです。";
    return {};
}

}

Task<> OfferFollow(Lender lender)
{
    auto const known = lender ? UserData::Instance()->GetFollow(lender->userId) : nullptr;
    if (!lender || (known ? known->isFollow : lender->isFollow))
        co_return;
    for (;;)
    {
        auto const answer = co_await DialogManager::Open<NewFollowConfirmWindow>(lender);
        if (answer != WindowResult::Ok)
            co_return;
        auto const obstacle = ObstacleTo(*lender);
        if (!obstacle.empty())
        {
            co_await DialogManager::Open<AttentionMessageType1Window>(obstacle);
            co_return;
        }
        // What went wrong has been told; the player may try again.
        auto const followed = co_await Api<FriendApi>().Follow(lender->userId);
        if (followed)
            co_return;
    }
}

}
