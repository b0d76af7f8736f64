// How often the player has bought what.
#pragma once

#include "data/user/Record.h"

namespace data::user {

struct UserShopBilling
{
    int64_t id = 0;
    int64_t userId = 0;
    int billingItemId = 0;
    int times = 0;
    ServerDate purchaseDate;

    FIELDS(UserShopBilling, id, userId, billingItemId, times, purchaseDate)
};

/// A present for all that was paid so far.
struct UserShopDiaPresent
{
    enum Status { Ready = 1, Received = 2 };

    int id = 0;
    int presentId = 0;
    int status = 0;
    ServerDate acquiredDate;

    FIELDS(UserShopDiaPresent, id, presentId, status, acquiredDate)
};

struct UserShopMoney
{
    int id = 0;
    int productId = 0;
    int times = 0;

    FIELDS(UserShopMoney, id, productId, times)
};

struct UserShopPack
{
    int64_t id = 0;
    int64_t userId = 0;
    int packProductId = 0;
    int times = 0;
    ServerDate purchaseDate;

    FIELDS(UserShopPack, id, userId, packProductId, times, purchaseDate)
};

struct UserShopPointPurchase
{
    int id = 0;
    int productId = 0;
    int times = 0;

    FIELDS(UserShopPointPurchase, id, productId, times)
};

struct UserShopSubscription
{
    int64_t id = 0;
    int64_t userId = 0;
    std::string productId;  ///< the store's name of it
    int amount = 0;
    bool isContract = false;
    ServerDate lastPurchasedDate;
    bool isCanceled = false;
    ServerDate canceledDate;

    FIELDS(UserShopSubscription, id, userId, productId, amount, isContract, lastPurchasedDate, isCanceled, canceledDate)
};

struct UserShopUtility
{
    int64_t id = 0;
    int64_t userId = 0;
    int masterId = 0;
    int times = 0;
    ServerDate purchaseDate;

    FIELDS(UserShopUtility, id, userId, masterId, times, purchaseDate)
};

}
