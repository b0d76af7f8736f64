#include "api/FriendApi.h"

#include "data/user/UserData.h"

namespace ziz {

/// The lists are asked for again: what has changed in them is up to the other players, too.
template <class Request>
Task<Result> FriendApi::ChangeFriends(std::string path, Request request)
{
    auto reply = co_await Send<ChangedRecords>(std::move(path), std::move(request), BringsChanges);
    if (!reply)
        co_return reply.result;
    co_return co_await FriendInfo();
}

Task<Result> FriendApi::Follow(int64_t userId) { return ChangeFriends("friend/follow", FRIEND_FOLLOW_REQ{userId}); }

Task<Result> FriendApi::Unfollow(std::shared_ptr<UserFollow> player)
{
    if (player->bFollower)
        return ChangeFriends("friend/follower/kick", FRIEND_FOLLOWER_KICK_REQ{player->userId});
    return ChangeFriends("friend/unfollow", FRIEND_UNFOLLOW_REQ{player->userId});
}

Task<Result> FriendApi::FollowLock(std::shared_ptr<UserFollow> player, bool isLocked)
{
    if (player->bFollower)
        return ChangeFriends("friend/follower/update", FRIEND_FOLLOWER_UPDATE_REQ{{{player->userId, isLocked}}});
    return ChangeFriends("friend/update", FRIEND_UPDATE_REQ{{{player->userId, isLocked}}});
}

Task<Result> FriendApi::FollowClearFlags(std::shared_ptr<UserFollow> follower)
{
    follower->isNew = false;
    FRIEND_FOLLOWER_UPDATE_REQ request{{{follower->userId, follower->isLocked}}};
    auto reply = co_await Send<ChangedRecords>("friend/follower/update", std::move(request), BringsChanges);
    co_return reply.result;
}

Task<Reply<FRIEND_RANDOM_RES>> FriendApi::FindPlayer(std::string text)
{
    FRIEND_SEARCH_REQ request{std::move(text)};
    auto reply = co_await Post<FRIEND_RANDOM_RES>("friend/search", std::move(request), TakesRefusals);
    if (auto* user = UserData::Instance(); reply && user)
    {
        auto& found = user->userFollowFoundData;
        found.followUserList.Take(reply->friend_);
        found.followCharacterList.Take(reply->userCharacterData);
        found.followZurList.Take(reply->userZurData);
        found.followWeaponList.Take(reply->userWeaponData);
    }
    co_return reply;
}

}
