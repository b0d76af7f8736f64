// What operations of the gacha send and receive. The names are those of the protocol.
#pragma once

#include "api/ChangedRecords.h"

namespace ziz {

struct GACHA_NEW_INFO_RES
{
    std::vector<int> gachaData;  ///< those that are open for the player
    std::vector<GachaProbabilities> gachaProbabilities;
    Records<UserGachaExchangePoints> userGachaExchangePointData;
    Records<UserGachaExchange> userGachaExchangeTimes;
    ServerDate userRegistrationDate;
    FIELDS(GACHA_NEW_INFO_RES, gachaData, gachaProbabilities, userGachaExchangePointData, userGachaExchangeTimes, userRegistrationDate)
};

/// Ten at once, or one.
struct GACHA_NEW_DRAW_REQ
{
    int gachaId = 0;
    int gachaCount = 1;
    int tutorialStep = 0;
    FIELDS(GACHA_NEW_DRAW_REQ, gachaId, gachaCount, tutorialStep)
};

struct GACHA_NEW_DRAW_RES : ChangedRecords
{
    UserGachaResultData gachaDrawResult;
    int remainingTenSpins = 0;
    FIELDS_AFTER(ChangedRecords, GACHA_NEW_DRAW_RES, gachaDrawResult, remainingTenSpins)
};

/// Nothing is given before the player accepts.
struct TUTORIAL_GACHA_DRAW_RES
{
    UserGachaResultData gachaDrawResult;
    std::string drawCode;
    FIELDS(TUTORIAL_GACHA_DRAW_RES, gachaDrawResult, drawCode)
};

struct TUTORIAL_GACHA_ACCEPT_REQ
{
    std::string drawCode;
    int tutorialStep = 0;
    FIELDS(TUTORIAL_GACHA_ACCEPT_REQ, drawCode, tutorialStep)
};

struct GACHA_NEW_EXCHANGE_REDEEM_REQ
{
    int gachaId = 0;
    int exchangeId = 0;
    FIELDS(GACHA_NEW_EXCHANGE_REDEEM_REQ, gachaId, exchangeId)
};

}
