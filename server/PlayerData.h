// All that is stored of a player. A new kind of record is a new member here; players without it get its defaults.
#pragma once

#include "data/user/Tables.h"

namespace server {

using namespace ziz;

struct PlayerData
{
    int tutorialStep = 0;
    int termsOfServiceVersion = 0;     ///< the version that the player has agreed to
    std::map<int, std::string> blobs;  ///< what a device has put aside, by kind
    int64_t lastRecordNumber = 0;      ///< ids of records are never used again

    UserStatus userStatus;
    UserCharacterData userCharacterData;
    UserCharacterProfileData userCharacterProfileData;
    UserZurData userZurData;
    UserWeaponData userWeaponData;
    UserOrganizeData userOrganizeData;
    UserOrganizeNameData userOrganizeNameData;
    UserItemData userItemData;
    UserItemExpireData userItemExpireData;

    UserDictionaryData characterDictionary;
    UserDictionaryData zurDictionary;
    UserDictionaryData weaponDictionary;
    UserDictionaryData extendedWeaponDictionary;

    UserQuestStatus userQuestStatus;
    UserQuestChapterData userQuestChapterData;
    UserQuestStageData userQuestStageData;
    UserQuestStageData userTicketQuestStageData;
    UserMaterialQuestData userMaterialQuestData;
    UserQuestStageData userMaterialQuestStageData;
    UserHiveData userHiveData;
    UserBackgroundRepeat backgroundRepeat;

    UserEventPointData userEventPointData;
    UserEventQuestStatusData userEventQuestStatus;
    UserEventQuestData userEventQuestData;
    UserEventQuestChapterData userEventQuestChapterData;
    UserEventQuestStageData userEventQuestStageData;

    UserMailData userMailData;
    UserMissionData userMissionData;
    RecordTable<UserExpedition, &UserExpedition::expeditionId> userExpeditionData;

    UserShopBillingData userShopBillingData;
    UserShopDiaPresentData userShopDiaPresentData;
    UserShopPackData userShopPackData;
    UserShopMoneyData userShopMoneyData;
    UserShopSubscriptionData userShopSubscriptionData;
    UserShopUtilityData userShopUtilityData;
    UserShopPointPurchaseData userShopPointPurchaseData;

    FIELDS(PlayerData, tutorialStep, termsOfServiceVersion, blobs, lastRecordNumber, userStatus, userCharacterData,
           userCharacterProfileData, userZurData, userWeaponData, userOrganizeData, userOrganizeNameData, userItemData,
           userItemExpireData, characterDictionary, zurDictionary, weaponDictionary, extendedWeaponDictionary, userQuestStatus,
           userQuestChapterData, userQuestStageData, userTicketQuestStageData, userMaterialQuestData, userMaterialQuestStageData,
           userHiveData, backgroundRepeat, userEventPointData, userEventQuestStatus, userEventQuestData, userEventQuestChapterData,
           userEventQuestStageData, userMailData, userMissionData, userExpeditionData, userShopBillingData, userShopDiaPresentData,
           userShopPackData, userShopMoneyData, userShopSubscriptionData, userShopUtilityData, userShopPointPurchaseData)
};

}
