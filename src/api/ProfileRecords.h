// What operations about the player's profile and the notices send and receive. The names are those of the protocol.
#pragma once

#include "api/ChangedRecords.h"

namespace ziz {

/// "user/update" changes what is said, and leaves the rest.
struct USER_UPDATE_UNIT
{
    int64_t unitCharacterId = 0, unitSupportCharacterId = 0, unitZurId = 0;
    FIELDS(USER_UPDATE_UNIT, unitCharacterId, unitSupportCharacterId, unitZurId)
};

struct USER_UPDATE_NAME_REQ
{
    std::string playerName;
    int tutorialStep = 0;
    FIELDS(USER_UPDATE_NAME_REQ, playerName, tutorialStep)
};

struct USER_UPDATE_MESSAGE_REQ
{
    std::string playerMessage;
    FIELDS(USER_UPDATE_MESSAGE_REQ, playerMessage)
};

struct USER_UPDATE_COMMENT_REQ
{
    std::string unitComment;
    FIELDS(USER_UPDATE_COMMENT_REQ, unitComment)
};

struct USER_UPDATE_PLAYERSTAFF_REQ
{
    PlayerResourceKind playerStaffKind{};
    int playerStaffId = 0, playerStaffSkinId = 0;
    FIELDS(USER_UPDATE_PLAYERSTAFF_REQ, playerStaffKind, playerStaffId, playerStaffSkinId)
};

struct USER_UPDATE_PLAYERICON_REQ
{
    PlayerResourceKind playerIconKind{};
    int playerIconId = 0, playerIconSkinId = 0;
    FIELDS(USER_UPDATE_PLAYERICON_REQ, playerIconKind, playerIconId, playerIconSkinId)
};

struct USER_UPDATE_TUTORIAL
{
    PlayerResourceKind playerStaffKind{};
    int playerStaffId = 0, playerStaffSkinId = 0;
    PlayerResourceKind playerIconKind{};
    int playerIconId = 0, playerIconSkinId = 0;
    int64_t unitCharacterId = 0, unitSupportCharacterId = 0, unitZurId = 0;
    int tutorialStep = 0;
    FIELDS(USER_UPDATE_TUTORIAL, playerStaffKind, playerStaffId, playerStaffSkinId, playerIconKind, playerIconId, playerIconSkinId,
           unitCharacterId, unitSupportCharacterId, unitZurId, tutorialStep)
};

struct USER_UPDATE_TIMEATTACKFLAG
{
    int timeAttackFlag = 0;
    FIELDS(USER_UPDATE_TIMEATTACKFLAG, timeAttackFlag)
};

struct SHOP_MONEY_EXCHANGE_REQ
{
    int diaAmount = 0;
    FIELDS(SHOP_MONEY_EXCHANGE_REQ, diaAmount)
};

/// `userItemId` is a stack of items that expire, or the record of others.
struct StaminaChargeItemReq
{
    int64_t userItemId = 0;
    int amount = 0;
    FIELDS(StaminaChargeItemReq, userItemId, amount)
};

struct USER_STAMINA_REGAIN_REQ
{
    std::vector<StaminaChargeItemReq> items;
    int diaAmount = 0;
    FIELDS(USER_STAMINA_REGAIN_REQ, items, diaAmount)
};

struct USER_MONEY_COLLECTION_RES : ChangedRecords
{
    int moneyCollect = 0;
    FIELDS_AFTER(ChangedRecords, USER_MONEY_COLLECTION_RES, moneyCollect)
};

struct CAMPAINGN_INFO_RES
{
    std::vector<int> campaigns;
    FIELDS(CAMPAINGN_INFO_RES, campaigns)
};

struct USER_TUTORIAL_UPDATE_REQ
{
    int tutorialStep = 0;
    FIELDS(USER_TUTORIAL_UPDATE_REQ, tutorialStep)
};

struct INFOMATION_INFO_RES
{
    struct INFOMATION_CONTENT
    {
        int id = 0, topicType = 0;
        std::string topicImagePath, title, contentUrl;
        int priority = 0;
        std::string startAt, endAt, pickupImagePath;
        int pickupPriority = 0;
        std::string pickupStartAt, pickupEndAt, lastUpdate;
        FIELDS(INFOMATION_CONTENT, id, topicType, topicImagePath, title, contentUrl, priority, startAt, endAt, pickupImagePath,
               pickupPriority, pickupStartAt, pickupEndAt, lastUpdate)
    };

    std::vector<INFOMATION_CONTENT> information;
    FIELDS(INFOMATION_INFO_RES, information)
};

}
