// Friends, expeditions, and the entries of the encyclopedia.
#pragma once

#include "data/user/StatusRecord.h"

namespace data::user {

/// Another player, whom the player follows or who follows him.
struct UserFollow
{
    int64_t id = 0;
    int64_t userId = 0;
    bool isFollow = false;
    bool isFollower = false;
    ServerDate followDate;
    bool isLocked = false;
    std::string name;
    std::string message;
    int playerExp = 0;
    PlayerResourceKind playerIconKind{};
    int playerIconId = 0;
    int playerIconSkinId = 0;
    PlayerResourceKind playerStaffKind{};
    int playerStaffId = 0;
    int playerStaffSkinId = 0;

    /// The unit that he lends. 0 for none.
    int64_t userCharacterId = 0;
    int64_t unitSupportCharacterId = 0;
    int64_t userZurId = 0;

    int followCount = 0;
    int followerCount = 0;
    int characterCollectionRate = 0;
    int zurCollectionRate = 0;
    int skinCollectionCount = 0;
    int survivalQuestMaxDepth = 0;
    int64_t survivalQuestMaxRanking = 0;
    int followMax = 100;
    int followerMax = 100;
    std::string unitComment;
    ServerDate lastLoginDate;
    bool isNew = false;
    bool bFollower = false;  ///< only on this device: stands in the list of followers

    FIELDS(UserFollow, id, userId, isFollow, isFollower, followDate, isLocked, name, message, playerExp, playerIconKind,
           playerIconId, playerIconSkinId, playerStaffKind, playerStaffId, playerStaffSkinId, userCharacterId,
           unitSupportCharacterId, userZurId, followCount, followerCount, characterCollectionRate, zurCollectionRate,
           skinCollectionCount, survivalQuestMaxDepth, survivalQuestMaxRanking, followMax, followerMax, unitComment,
           lastLoginDate, isNew, bFollower)
};

struct UserExpedition
{
    enum Status { None, Waiting, Expedition, Complete };

    int64_t id = 0;
    int64_t userId = 0;
    int expeditionId = 0;
    int status = None;
    ServerDate completedTime;
    std::vector<int> rewardIds;
    int64_t characterId1 = 0, characterId2 = 0, characterId3 = 0, characterId4 = 0;

    FIELDS(UserExpedition, id, userId, expeditionId, status, completedTime, rewardIds, characterId1, characterId2, characterId3,
           characterId4)
};

/// A pilot, ZUR, weapon or extended weapon that the player has ever had.
struct UserDictionary
{
    int64_t id = 0;
    int64_t userId = 0;
    int masterId = 0;
    ServerDate acquisitionDate;
    int number = -1;  ///< in the encyclopedia; -1 until it is looked up

    FIELDS(UserDictionary, id, userId, masterId, acquisitionDate, number)
};

}
