// The player himself: profile, experience, stamina, currencies, limits and counters.
#pragma once

#include "data/user/EventRecords.h"

namespace ziz {

/// What a picture that the player has chosen for himself shows.
ENUM(PlayerResourceKind, None, Character, CpOperator, Zur, Weapon)

}

namespace data::user {

struct UserStatus
{
    int64_t id = 0;
    std::string playerId;
    std::string playerName;
    std::string playerMessage;
    int playerExp = 0;
    int playerLevel = 0;  ///< as the server counts it; shown is the level of `playerExp`
    PlayerResourceKind playerIconKind{};
    int playerIconId = 0;
    int playerIconSkinId = 0;
    PlayerResourceKind playerStaffKind{};
    int playerStaffId = 0;
    int playerStaffSkinId = 0;

    /// The unit that others see in the profile.
    int64_t unitCharacterId = 0;
    int64_t unitSupportCharacterId = 0;
    int64_t unitZurId = 0;

    int stamina = 0;          ///< at `staminaTime`
    int staminaOverflow = 0;  ///< held above `staminaMax`; does not regenerate
    ServerDate staminaTime;
    int staminaMax = 100;
    int staminaChargeCount = 0;  ///< bought so far; sets what the next one gives
    int64_t diaPaid = 0;
    int64_t diaFree = 0;
    int64_t money = 0;
    int64_t recyclePoint = 0;
    int64_t survivalPoint = 0;
    int64_t gachaPoint = 0;
    int64_t zurPoint = 0;
    std::vector<UserEventPoint> eventPoint;
    int64_t cpOperatorId = 0;
    int inventoryCharacterMax = 99;
    int inventoryZurMax = 99;
    int inventoryWeaponMax = 99;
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
    int followUseCount = 0;  ///< friends' units used today
    int organizeSetSlotMax = 2;
    int expeditionSlotMax = 0;
    int materialGachaSlotMax = 0;
    int almightyTicketCount = 0;    ///< bought, against their limit
    int shopMoneyRefreshCount = 0;  ///< used, against their limit
    int moneyDeposit = 0;           ///< at `moneyDepositUpdateTime`
    ServerDate moneyDepositUpdateTime;
    int diaPurchaseTotal = 0;
    int diaPurchaseMonth = 0;
    int loginTotalDays = 0;
    int loginConsecutiveDays = 0;
    int todayCount = 0;  ///< 0: today's login is not in `loginTotalDays` yet
    int challengesToday = 0;
    int paidChallengesToday = 0;
    bool linkedApple = false;
    bool linkedGoogle = false;
    bool linkedTwitter = false;
    std::string twitterScreenName;
    int timeAttackFlag = 0;

    void addEventPoint(int eventPointId, int64_t value);

    FIELDS(UserStatus, id, playerId, playerName, playerMessage, playerExp, playerLevel, playerIconKind, playerIconId,
           playerIconSkinId, playerStaffKind, playerStaffId, playerStaffSkinId, unitCharacterId, unitSupportCharacterId,
           unitZurId, stamina, staminaOverflow, staminaTime, staminaMax, staminaChargeCount, diaPaid, diaFree, money,
           recyclePoint, survivalPoint, gachaPoint, zurPoint, eventPoint, cpOperatorId, inventoryCharacterMax,
           inventoryZurMax, inventoryWeaponMax, followCount, followerCount, characterCollectionRate, zurCollectionRate,
           skinCollectionCount, survivalQuestMaxDepth, survivalQuestMaxRanking, followMax, followerMax, unitComment,
           followUseCount, organizeSetSlotMax, expeditionSlotMax, materialGachaSlotMax, almightyTicketCount,
           shopMoneyRefreshCount, moneyDeposit, moneyDepositUpdateTime, diaPurchaseTotal, diaPurchaseMonth, loginTotalDays,
           loginConsecutiveDays, todayCount, challengesToday, paidChallengesToday, linkedApple, linkedGoogle, linkedTwitter,
           twitterScreenName, timeAttackFlag)
};

}
