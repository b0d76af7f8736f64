// All that is stored of a player. A new kind of record is a new member here; players without it get its defaults. What the game
// hears of as soon as it changes has the name that it has in ChangedRecords.
// Enumerations are stored as numbers: a new value comes at the end, or players would own something else.
#pragma once

#include "api/LastDraw.h"
#include "data/user/BossRushRecords.h"
#include "data/user/Tables.h"
#include "server/RunningQuest.h"

namespace server {

using namespace ziz;

/// The draw of the tutorial: nothing is given before the player accepts it.
struct TutorialDraw
{
    std::string code;  ///< names it to the game
    int gachaId = 0;
    std::vector<int> lineupIds;
    bool isAccepted = false;
    FIELDS(TutorialDraw, code, gachaId, lineupIds, isAccepted)
};

struct PlayerData
{
    int tutorialStep = 0;
    int termsOfServiceVersion = 0;     ///< the version that the player has agreed to
    std::map<int, std::string> blobs;  ///< what a device has put aside, by kind
    DateTime joined;
    DateTime lastSeen;                 ///< what counts by the day is right for this moment
    DateTime lastLoginBonus;
    int64_t lastRecordNumber = 0;      ///< ids of records are never used again

    UserStatus userStatusData;
    UserCharacterData userCharacterData;
    UserZurData userZurData;
    UserWeaponData userWeaponData;
    UserOrganizeData userOrganizeData;
    UserItemData userItemData;
    UserItemExpireData userItemExpireData;

    UserDictionaryData userDictCharacter;
    UserDictionaryData userDictZur;
    UserDictionaryData userDictWeapon;
    UserDictionaryData userDictExtendedWeapon;

    UserQuestStatus userQuestStatus;
    UserQuestChapterData userQuestChapter;
    UserQuestStageData userQuestStage;
    UserQuestStageData userTicketQuestStage;
    UserMaterialQuestData userMaterialQuest;
    UserQuestStageData userMaterialQuestStage;
    UserHiveData userHive;
    RecordTable<UserHiveStage, &UserHiveStage::stageId> hiveStages;
    RunningQuest runningQuest;
    std::vector<ReturnedTry> returnedTries;  ///< of today
    QuestPlay repeatedPlay;  ///< what the background repeat plays
    std::vector<Reroll> rerolls;  ///< drawn and not decided on, at most one for each unit
    UserBackgroundRepeat backgroundRepeat;

    UserEventPointData userEventPoints;
    UserEventQuestStatusData userEventQuestStatuses;
    UserEventQuestData userEventQuests;
    UserEventShopPurchaseData userShopItems;

    RecordTable<UserBossrush, &UserBossrush::bossrushId> bossrushes;
    RecordTable<UserBossrushQuest, &UserBossrushQuest::bossrushQuestId> bossrushQuests;
    RecordTable<UserBossrushQuestSetting, &UserBossrushQuestSetting::bossrushQuestId> bossrushSettings;
    RecordTable<UserVuverorChapter, &UserVuverorChapter::chapterId> vuverorChapters;

    UserMailData userMailData;
    RecordTable<UserWeapon> mailedWeapons;  ///< each has the id of its mail until it is received
    UserMissionData mission;
    UserLoginBonusRewardData loginBonusRewards;
    RecordTable<UserExpedition, &UserExpedition::expeditionId> userExpeditionData;
    std::map<int, int> expeditionFuel;  ///< that was paid, by expedition

    UserGachaExchangePointsData userGachaExchangePointData;
    UserGachaExchangeData userGachaExchangeTimes;
    std::map<int, int> gachaDraws;  ///< by gacha
    std::map<int, int> gachaSteps;  ///< how far the player is where gachas follow each other, by `stepUpId`
    TutorialDraw tutorialDraw;
    GACHA_LAST_RES lastDraw;

    UserShopBillingData userShopBilling;
    UserShopDiaPresentData userShopDiaPresent;
    UserShopPackData userShopPack;
    UserShopMoneyData userShopMoney;
    UserShopSubscriptionData userShopSubscription;
    UserShopUtilityData userShopUtility;
    UserShopPointPurchaseData userPointShopPurchase;

    FIELDS(PlayerData, tutorialStep, termsOfServiceVersion, blobs, joined, lastSeen, lastLoginBonus, lastRecordNumber,
           userStatusData, userCharacterData, userZurData, userWeaponData, userOrganizeData, userItemData, userItemExpireData,
           userDictCharacter, userDictZur, userDictWeapon, userDictExtendedWeapon, userQuestStatus, userQuestChapter, userQuestStage,
           userTicketQuestStage, userMaterialQuest, userMaterialQuestStage, userHive, hiveStages, runningQuest, returnedTries, repeatedPlay,
           rerolls, backgroundRepeat, userEventPoints, userEventQuestStatuses, userEventQuests, userShopItems, bossrushes, bossrushQuests,
           bossrushSettings, vuverorChapters, userMailData, mailedWeapons, mission, loginBonusRewards, userExpeditionData, expeditionFuel,
           userGachaExchangePointData, userGachaExchangeTimes, gachaDraws, gachaSteps, tutorialDraw, lastDraw, userShopBilling,
           userShopDiaPresent, userShopPack, userShopMoney, userShopSubscription, userShopUtility, userPointShopPurchase)
};

}
