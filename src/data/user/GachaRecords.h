// What a gacha gives and how likely it is, and the points for which it gives more.
#pragma once

#include "data/user/CharacterRecords.h"
#include "data/user/MechaRecords.h"
#include "master/Enums.h"

namespace data::user {

/// One thing that was won, by master ids, and the item that came in its place if the player had it. Also for pilots won in battle.
struct UserGachaResultItem
{
    bool isNew = false;
    int characterId = 0, zurId = 0, weaponId = 0;
    int64_t userCharacterId = 0, userZurId = 0, userWeaponId = 0;
    int itemId = 0;
    int itemAmount = 0;

    FIELDS(UserGachaResultItem, isNew, characterId, zurId, weaponId, userCharacterId, userZurId, userWeaponId, itemId, itemAmount)
};

/// The results of a draw, in their order.
struct UserGachaResultData
{
    int exchangePointResult = 0;
    Records<UserGachaResultItem> gachaResults;

    FIELDS(UserGachaResultData, exchangePointResult, gachaResults)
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

/// The chances of one pilot or ZUR, in percent. The last draw of ten may be sure to give a high rarity.
struct GachaProbability
{
    int characterId = 0;
    int zurId = 0;
    float probability = 0;
    float probabilitySRAbove = 0;
    float probabilitySSRAbove = 0;

    FIELDS(GachaProbability, characterId, zurId, probability, probabilitySRAbove, probabilitySSRAbove)
};

struct GachaRankingProbability
{
    float ssr = 0, sr = 0, r = 0, n = 0;

    FIELDS(GachaRankingProbability, ssr, sr, r, n)
};

/// What the server tells of the chances of a gacha.
struct GachaProbabilities
{
    int gachaId = 0;
    GachaRankingProbability overall;
    std::vector<GachaProbability> ssr, sr, r, n;
    std::vector<GachaProbability> ssrPickups, srPickups, rPickups, nPickups;

    FIELDS(GachaProbabilities, gachaId, overall, ssr, sr, r, n, ssrPickups, srPickups, rPickups, nPickups)
};

}
