// What an operation has changed of the player's records, whatever it was. The server adds it to each reply that derives from it,
// and the game puts it in its place.
#pragma once

#include "data/user/Tables.h"

namespace ziz {

struct ChangedRecords
{
    std::shared_ptr<data::user::UserStatus> userStatusData;
    Records<UserItem> userItemData;
    Records<UserItemExpire> userItemExpireData;
    Records<UserCharacter> userCharacterData;
    Records<UserZur> userZurData;
    Records<UserWeapon> userWeaponData;
    Records<UserDictionary> userDictCharacter, userDictZur, userDictWeapon, userDictExtendedWeapon;
    Records<UserMail> userMailData;
    Records<UserMission> mission;
    Records<UserEventPoint> userEventPoints;
    std::shared_ptr<UserQuestStatus> userQuestStatus;
    Records<UserQuestChapter> userQuestChapter;
    Records<UserQuestStage> userQuestStage, userTicketQuestStage, userMaterialQuestStage;
    Records<UserMaterialQuest> userMaterialQuest;
    Records<UserHive> userHive;
    Records<UserEventQuest> userEventQuests;
    Records<UserEventQuestStatus> userEventQuestStatuses;
    Records<UserOrganize> userOrganizeData;
    Records<UserGachaExchangePoints> userGachaExchangePointData;
    Records<UserGachaExchange> userGachaExchangeTimes;
    Records<UserShopBilling> userShopBilling;
    Records<UserShopPack> userShopPack;
    Records<UserShopSubscription> userShopSubscription;
    Records<UserShopPointPurchase> userPointShopPurchase;
    Records<UserShopMoney> userShopMoney;
    Records<UserShopUtility> userShopUtility;
    Records<UserShopDiaPresent> userShopDiaPresent;
    Records<UserEventShopPurchase> userShopItems;

    FIELDS(ChangedRecords, userStatusData, userItemData, userItemExpireData, userCharacterData, userZurData, userWeaponData,
           userDictCharacter, userDictZur, userDictWeapon, userDictExtendedWeapon, userMailData, mission, userEventPoints,
           userQuestStatus, userQuestChapter, userQuestStage, userTicketQuestStage, userMaterialQuestStage, userMaterialQuest, userHive,
           userEventQuests, userEventQuestStatuses, userOrganizeData, userGachaExchangePointData, userGachaExchangeTimes, userShopBilling, userShopPack, userShopSubscription, userPointShopPurchase,
           userShopMoney, userShopUtility, userShopDiaPresent, userShopItems)
};

}
