// What operations about other players send and receive. The names are those of the protocol.
#pragma once

#include "api/ChangedRecords.h"

namespace ziz {

struct FRIEND_FOLLOW_REQ
{
    int64_t followUserId = 0;
    FIELDS(FRIEND_FOLLOW_REQ, followUserId)
};

struct FRIEND_UNFOLLOW_REQ
{
    int64_t unfollowUserId = 0;
    FIELDS(FRIEND_UNFOLLOW_REQ, unfollowUserId)
};

struct FRIEND_FOLLOWER_KICK_REQ
{
    int64_t kickUserId = 0;
    FIELDS(FRIEND_FOLLOWER_KICK_REQ, kickUserId)
};

struct FRIEND_SEARCH_REQ
{
    std::string searchString;
    FIELDS(FRIEND_SEARCH_REQ, searchString)
};

struct UpdateFriendRequest
{
    int64_t followUserId = 0;
    bool isLocked = false, isNew = false;
    FIELDS(UpdateFriendRequest, followUserId, isLocked, isNew)
};

struct FRIEND_UPDATE_REQ
{
    std::vector<UpdateFriendRequest> friend_;
    FIELDS(FRIEND_UPDATE_REQ, friend_)
};

struct UpdateFollowerRequest
{
    int64_t followerUserId = 0;
    bool isLocked = false, isNew = false;
    FIELDS(UpdateFollowerRequest, followerUserId, isLocked, isNew)
};

struct FRIEND_FOLLOWER_UPDATE_REQ
{
    std::vector<UpdateFollowerRequest> follower;
    FIELDS(FRIEND_FOLLOWER_UPDATE_REQ, follower)
};

}
