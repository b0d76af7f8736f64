// Login bonuses and missions.
#pragma once

#include "data/user/Record.h"
#include "master/Enums.h"

namespace data::user {

/// The id is that of the master row, as in the two records below.
struct UserLoginBonus
{
    int id = 0;
    ServerDate startDate;
    ServerDate endDate;

    FIELDS(UserLoginBonus, id, startDate, endDate)
};

struct UserLoginBonusReward
{
    int id = 0;
    int loginBonusId = 0;
    int day = 0;
    ItemContainerType itemType{};
    int itemId = 0;
    int amount = 0;

    FIELDS(UserLoginBonusReward, id, loginBonusId, day, itemType, itemId, amount)
};

struct UserSlotLoginBonusResult
{
    int id = 0;
    int days = 0;
    int slotReelId1 = 0, slotReelId2 = 0, slotReelId3 = 0;
    bool isJackpot = false;

    FIELDS(UserSlotLoginBonusResult, id, days, slotReelId1, slotReelId2, slotReelId3, isJackpot)
};

struct UserMission
{
    int64_t id = 0;
    int64_t userId = 0;
    int missionId = 0;
    int achievementValue = 0;
    bool isNotified = false;
    bool isReceived = false;
    ServerDate receivedDate;

    FIELDS(UserMission, id, userId, missionId, achievementValue, isNotified, isReceived, receivedDate)
};

}
