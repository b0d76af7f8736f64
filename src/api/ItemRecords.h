// What operations about items, mail, missions and login bonuses send and receive. The names are those of the protocol.
#pragma once

#include "api/ChangedRecords.h"

namespace ziz {

struct ITEM_UPDATE
{
    int64_t id = 0;
    bool isNew = false;
    FIELDS(ITEM_UPDATE, id, isNew)
};

struct ITEM_UPDATE_REQ
{
    std::vector<ITEM_UPDATE> item;
    FIELDS(ITEM_UPDATE_REQ, item)
};

struct ITEM_RANDOMPRESENTOX_REQ
{
    int itemId = 0;
    int amount = 0;
    FIELDS(ITEM_RANDOMPRESENTOX_REQ, itemId, amount)
};

struct ITEM_RANDOMPRESENTOX_RES : ChangedRecords
{
    std::vector<Goods> items;
    FIELDS_AFTER(ChangedRecords, ITEM_RANDOMPRESENTOX_RES, items)
};

struct UsedFragment
{
    int itemId = 0;
    int amount = 0;
    FIELDS(UsedFragment, itemId, amount)
};

struct ITEM_EXCHANGEFRAGMENT_REQ
{
    int targetFragmentId = 0;
    std::vector<UsedFragment> fragments;
    FIELDS(ITEM_EXCHANGEFRAGMENT_REQ, targetFragmentId, fragments)
};

struct ITEM_EXCHANGEFRAGMENT_RES : ChangedRecords
{
    std::vector<Goods> targetFragments;
    FIELDS_AFTER(ChangedRecords, ITEM_EXCHANGEFRAGMENT_RES, targetFragments)
};

struct MAIL_READ_REQ
{
    std::vector<int64_t> mailId;
    FIELDS(MAIL_READ_REQ, mailId)
};

/// What became of one mail.
struct AddItemResult
{
    enum Code { Success = 1, SuccessConvert = 2, FailExpired = 11, Restrictions = 13 };

    int64_t id = 0;
    int result = 0;
    std::vector<Goods> items;

    bool IsReceived() const { return result == Success || result == SuccessConvert; }

    FIELDS(AddItemResult, id, result, items)
};

struct MAIL_READ_RES : ChangedRecords
{
    std::vector<AddItemResult> readMailResult;
    FIELDS_AFTER(ChangedRecords, MAIL_READ_RES, readMailResult)
};

struct LOGINBONUS_RES : ChangedRecords
{
    Records<UserLoginBonus> loginBonuses;
    Records<UserLoginBonusReward> loginBonusRewards;
    Records<UserLoginBonusReward> loginBonusResults;  ///< of this login
    Records<UserSlotLoginBonusResult> slotLoginBonusResults;
    FIELDS_AFTER(ChangedRecords, LOGINBONUS_RES, loginBonuses, loginBonusRewards, loginBonusResults, slotLoginBonusResults)
};

struct MISSION_RECEIVE_REQ
{
    int64_t userMissionId = 0;
    FIELDS(MISSION_RECEIVE_REQ, userMissionId)
};

struct MISSION_RECEIVE_RES : ChangedRecords
{
    std::vector<Goods> reward;
    FIELDS_AFTER(ChangedRecords, MISSION_RECEIVE_RES, reward)
};

struct MISSION_RECEIVE_ALL_REQ
{
    int eventId = 0;  ///< 0: of all
    FIELDS(MISSION_RECEIVE_ALL_REQ, eventId)
};

/// The rewards of all of them, each kind once unless it is a pilot, a ZUR or a weapon.
struct MISSION_RECEIVE_ALL_RES : ChangedRecords
{
    std::vector<int64_t> userMissionId;
    std::vector<Goods> reward;
    FIELDS_AFTER(ChangedRecords, MISSION_RECEIVE_ALL_RES, userMissionId, reward)
};

struct MissionUpdateParam
{
    int missionId = 0;
    int64_t userMissionId = 0;
    int achievementValue = 0;
    bool isNotified = false;
    FIELDS(MissionUpdateParam, missionId, userMissionId, achievementValue, isNotified)
};

struct MISSION_UPDATE_REQ
{
    std::vector<MissionUpdateParam> missionUpdateParam;
    FIELDS(MISSION_UPDATE_REQ, missionUpdateParam)
};

}
