// Other players. Lists and records are up to date when an operation returns.
#pragma once

#include "api/FriendRecords.h"
#include "api/SyncApi.h"
#include "api/SyncRecords.h"

namespace ziz {

class FriendApi : public virtual SyncApi
{
public:
    Task<Result> Follow(int64_t userId);
    /// Of a player in the list of followers: he no longer follows.
    Task<Result> Unfollow(std::shared_ptr<UserFollow> player);
    /// Against being unfollowed by mistake. He is not new any more.
    Task<Result> FollowLock(std::shared_ptr<UserFollow> player, bool isLocked);
    /// The player has looked at him: he is not new any more.
    Task<Result> FollowClearFlags(std::shared_ptr<UserFollow> follower);

    /// By his id or his whole name. The units that these players lend are found among the player's own.
    Task<Reply<FRIEND_RANDOM_RES>> FindPlayer(std::string text);

private:
    template <class Request>
    Task<Result> ChangeFriends(std::string path, Request request);
};

}
