// What the server tells of a player when it is asked for everything. The requests say nothing.
#pragma once

#include "data/user/Tables.h"

namespace ziz {

struct USER_INFO_RES
{
    std::shared_ptr<data::user::UserStatus> userStatusData;
    FIELDS(USER_INFO_RES, userStatusData)
};

struct ITEM_INFO_RES
{
    Records<UserItem> userItemData;
    Records<UserItemExpire> userItemExpireData;
    FIELDS(ITEM_INFO_RES, userItemData, userItemExpireData)
};

struct CHARACTER_INFO_RES
{
    Records<UserCharacter> userCharacterData;
    Records<UserCharacterProfile> userCharacterProfile;
    FIELDS(CHARACTER_INFO_RES, userCharacterData, userCharacterProfile)
};

struct ZUR_INFO_RES
{
    Records<UserZur> userZurData;
    FIELDS(ZUR_INFO_RES, userZurData)
};

struct WEAPON_INFO_RES
{
    Records<UserWeapon> userWeaponData;
    FIELDS(WEAPON_INFO_RES, userWeaponData)
};

struct ORGANIZE_INFO_RES
{
    Records<UserOrganizeName> userOrganizeNameData;
    Records<UserOrganize> userOrganizeData;
    Records<UserOrganize> userOrganizeSetData;  ///< not used
    FIELDS(ORGANIZE_INFO_RES, userOrganizeNameData, userOrganizeData, userOrganizeSetData)
};

struct DICT_INFO_RES
{
    Records<UserDictionary> userDictCharacter, userDictZur, userDictWeapon, userDictExtendedWeapon, userDictUniqueExtendedWeapon;
    FIELDS(DICT_INFO_RES, userDictCharacter, userDictZur, userDictWeapon, userDictExtendedWeapon, userDictUniqueExtendedWeapon)
};

/// The units belong to the players of both lists.
struct FRIEND_INFO_RES
{
    static constexpr bool isOfOthers = true;
    Records<UserFollow> userFollow, userFollower;
    Records<UserCharacter> userCharacterData;
    Records<UserZur> userZurData;
    Records<UserWeapon> userWeaponData;
    FIELDS(FRIEND_INFO_RES, userFollow, userFollower, userCharacterData, userZurData, userWeaponData)
};

struct FRIEND_RANDOM_RES
{
    static constexpr bool isOfOthers = true;
    Records<UserFollow> friend_;
    Records<UserCharacter> userCharacterData;
    Records<UserZur> userZurData;
    Records<UserWeapon> userWeaponData;
    FIELDS(FRIEND_RANDOM_RES, friend_, userCharacterData, userZurData, userWeaponData)
};

struct QUEST_INFO_RES
{
    std::shared_ptr<UserQuestStatus> userQuestStatus;
    Records<UserQuestChapter> userQuestChapter;
    Records<UserQuestStage> userQuestStage;
    Records<UserEventQuestChapter> userEventQuestChapter;
    Records<UserEventQuestStage> userEventQuestStage;
    Records<UserMaterialQuest> userMaterialQuest;
    Records<UserQuestStage> userMaterialQuestStage, userTicketQuestStage;
    Records<UserHive> userHive;
    FIELDS(QUEST_INFO_RES, userQuestStatus, userQuestChapter, userQuestStage, userEventQuestChapter, userEventQuestStage,
           userMaterialQuest, userMaterialQuestStage, userTicketQuestStage, userHive)
};

struct MAIL_INFO_RES
{
    Records<UserMail> userMailData;
    FIELDS(MAIL_INFO_RES, userMailData)
};

struct EXPEDITION_INFO_RES
{
    Records<UserExpedition> expeditions;
    FIELDS(EXPEDITION_INFO_RES, expeditions)
};

struct EVENT_INFO_RES
{
    std::vector<int> currentEvents, currentShops;  ///< both by the ids of events
    Records<UserEventPoint> userEventPoints;
    Records<UserEventQuestStatus> userEventQuestStatuses;
    FIELDS(EVENT_INFO_RES, currentEvents, currentShops, userEventPoints, userEventQuestStatuses)
};

struct EVENT_QUEST_INFO_RES
{
    Records<UserEventQuest> userEventQuests;
    Records<UserEventQuestStatus> userEventQuestStatuses;
    FIELDS(EVENT_QUEST_INFO_RES, userEventQuests, userEventQuestStatuses)
};

struct MISSION_INFO_RES
{
    Records<UserMission> mission;
    FIELDS(MISSION_INFO_RES, mission)
};

struct SHOP_BILLING_INFO_RES
{
    std::vector<int> billingItem;
    Records<UserShopBilling> userShopBilling;
    Records<UserShopDiaPresent> userShopDiaPresent;
    FIELDS(SHOP_BILLING_INFO_RES, billingItem, userShopBilling, userShopDiaPresent)
};

struct SHOP_PACK_INFO_RES
{
    std::vector<int> packProduct, packProductItem;
    Records<UserShopPack> userShopPack;
    FIELDS(SHOP_PACK_INFO_RES, packProduct, packProductItem, userShopPack)
};

struct SHOP_MONEY_INFO_RES
{
    std::vector<int> moneyProduct;
    Records<UserShopMoney> userShopMoney;
    ServerDate nextRefreshTime;
    FIELDS(SHOP_MONEY_INFO_RES, moneyProduct, userShopMoney, nextRefreshTime)
};

struct SHOP_SUBSCRIPTION_INFO_RES
{
    std::vector<int> subscriptionProduct;
    Records<UserShopSubscription> userShopSubscription;
    FIELDS(SHOP_SUBSCRIPTION_INFO_RES, subscriptionProduct, userShopSubscription)
};

struct SHOP_UTILITY_INFO_RES
{
    std::vector<int> utilityProduct;
    Records<UserShopUtility> userShopUtility;
    FIELDS(SHOP_UTILITY_INFO_RES, utilityProduct, userShopUtility)
};

struct SHOP_POINT_INFO_RES
{
    std::vector<int> pointShopProduct;
    Records<UserShopPointPurchase> userPointShopPurchase;
    ServerDate nextRefreshTime;
    FIELDS(SHOP_POINT_INFO_RES, pointShopProduct, userPointShopPurchase, nextRefreshTime)
};

struct ADVERTISE_INFO_RES
{
    std::vector<int> advertiseIds;
    FIELDS(ADVERTISE_INFO_RES, advertiseIds)
};

using QUEST_BGINFO_RES = UserBackgroundRepeat;

}
