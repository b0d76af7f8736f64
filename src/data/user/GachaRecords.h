// What a gacha gave, and the points for which it gives more.
#pragma once

#include "data/user/CharacterRecords.h"
#include "data/user/MechaRecords.h"
#include "master/Enums.h"

namespace data::user {

/// Master ids; 0 or less for none.
struct GachaResultCharacterAndZur
{
    int characterId = 0;
    int zurId = 0;

    FIELDS(GachaResultCharacterAndZur, characterId, zurId)
};

/// The results of a draw, in their order.
struct UserGachaResultData
{
    int exchangePointResult = 0;
    std::vector<GachaResultCharacterAndZur> gachaResults;

    FIELDS(UserGachaResultData, exchangePointResult, gachaResults)
};

/// One thing that was won, and the item that came with it. Also for pilots won in battle.
struct UserGachaResultItem
{
    bool isNew = false;
    int characterId = 0, zurId = 0, weaponId = 0;
    int64_t userCharacterId = 0, userZurId = 0, userWeaponId = 0;
    int itemId = 0;
    int itemAmount = 0;

    FIELDS(UserGachaResultItem, isNew, characterId, zurId, weaponId, userCharacterId, userZurId, userWeaponId, itemId, itemAmount)
};

/// What the screens of a draw show.
struct UserGachaResult
{
    Records<UserGachaResultItem> acquiredItem;
    Records<UserCharacter> userCharacter;
    Records<UserZur> userZur;
    int remainingTenSpins = 0;

    FIELDS(UserGachaResult, acquiredItem, userCharacter, userZur, remainingTenSpins)
};

struct UserGachaRemainingCurrencyData
{
    int singleGachaTicket = 0, tenGachaTicket = 0, pickupTicket = 0;
    int freeDia = 0, paidDia = 0;

    FIELDS(UserGachaRemainingCurrencyData, singleGachaTicket, tenGachaTicket, pickupTicket, freeDia, paidDia)
};

struct UserGachaSpecialTicket
{
    int gachaId = 0;
    int ticketId = 0;
    int ticketCount = 0;

    FIELDS(UserGachaSpecialTicket, gachaId, ticketId, ticketCount)
};

struct UserGachaExchange
{
    int gachaId = 0;
    int exchangeId = 0;
    int redeemedCount = 0;

    FIELDS(UserGachaExchange, gachaId, exchangeId, redeemedCount)
};

struct UserGachaExchangePoints
{
    int id = 0;
    int64_t userId = 0;
    int gachaId = 0;
    int64_t exchangePointCount = 0;

    FIELDS(UserGachaExchangePoints, id, userId, gachaId, exchangePointCount)
};

struct UserExchangePoints
{
    int gachaId = 0;
    int exchangePointCount = 0;

    FIELDS(UserExchangePoints, gachaId, exchangePointCount)
};

struct UserGachaExchangeResult
{
    ItemContainerType itemType{};
    int itemId = 0;
    int amount = 0;

    FIELDS(UserGachaExchangeResult, itemType, itemId, amount)
};

struct UserGachaExchangeRedeemResultData
{
    std::vector<UserExchangePoints> userExchangePoints;
    UserGachaExchangeResult exchangeResult;
    int remainingRedeemableCount = 1;

    FIELDS(UserGachaExchangeRedeemResultData, userExchangePoints, exchangeResult, remainingRedeemableCount)
};

}
