// What operations about other players and expeditions send and receive. The names are those of the protocol.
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

/// The pilots are records of the player's; 0 for an empty place.
struct ExpeditionEntryReq
{
    int expeditionId = 0;
    int64_t characterId1 = 0, characterId2 = 0, characterId3 = 0, characterId4 = 0;
    FIELDS(ExpeditionEntryReq, expeditionId, characterId1, characterId2, characterId3, characterId4)
};

struct EXPEDITION_ENTRY_REQ
{
    std::vector<ExpeditionEntryReq> organize;
    FIELDS(EXPEDITION_ENTRY_REQ, organize)
};

/// Those that have changed.
struct EXPEDITION_ENTRY_RES : ChangedRecords
{
    Records<UserExpedition> expeditions;
    FIELDS_AFTER(ChangedRecords, EXPEDITION_ENTRY_RES, expeditions)
};

/// Names the player's record, not the master row.
struct EXPEDITION_CANCEL_REQ
{
    int64_t expeditionId = 0;
    FIELDS(EXPEDITION_CANCEL_REQ, expeditionId)
};

using EXPEDITION_FINISH_REQ = EXPEDITION_CANCEL_REQ;

struct ExpeditionResultCharacter
{
    int64_t userCharacterId = 0;
    int beforeExp = 0, afterExp = 0;
    FIELDS(ExpeditionResultCharacter, userCharacterId, beforeExp, afterExp)
};

struct ExpeditionResult
{
    int expeditionId = 0;
    int rewardExp = 0;
    std::vector<Goods> rewards;
    std::vector<ExpeditionResultCharacter> characters;
    FIELDS(ExpeditionResult, expeditionId, rewardExp, rewards, characters)
};

struct EXPEDITION_FINISH_RES : EXPEDITION_ENTRY_RES
{
    ExpeditionResult result;
    FIELDS_AFTER(EXPEDITION_ENTRY_RES, EXPEDITION_FINISH_RES, result)
};

struct EXPEDITION_FINISHALL_RES : EXPEDITION_ENTRY_RES
{
    std::vector<ExpeditionResult> results;
    FIELDS_AFTER(EXPEDITION_ENTRY_RES, EXPEDITION_FINISHALL_RES, results)
};

}
