// What operations of the shops send and receive. The names are those of the protocol.
#pragma once

#include "api/ChangedRecords.h"

namespace ziz {

/// What was bought goes into the present box if there is no room for it.
struct SHOP_PURCHASE_RES : ChangedRecords
{
    static constexpr int ReceiptOk = 1, ReceiptRejected = 2;

    int receiptResult = 0;
    bool box = false;
    FIELDS_AFTER(ChangedRecords, SHOP_PURCHASE_RES, receiptResult, box)
};

/// `retry` is 1 for a purchase that was found unconfirmed in the store.
struct SHOP_BILLING_PURCHASE_REQ
{
    int billingItemId = 0;
    std::string receipt;
    int retry = 0;
    FIELDS(SHOP_BILLING_PURCHASE_REQ, billingItemId, receipt, retry)
};

/// Without a receipt for a pack that is not sold through the store.
struct SHOP_PACK_PURCHASE_REQ
{
    int packProductId = 0;
    std::string receipt;
    int retry = 0;
    FIELDS(SHOP_PACK_PURCHASE_REQ, packProductId, receipt, retry)
};

struct SHOP_SUBSCRIPTION_PURCHASE_REQ
{
    std::string subscriptionProductId;  ///< the `productId` of the master row
    std::string receipt;
    int retry = 0;
    FIELDS(SHOP_SUBSCRIPTION_PURCHASE_REQ, subscriptionProductId, receipt, retry)
};

struct SHOP_DIA_PRESENT_PURCHASE_REQ
{
    int presentId = 0;
    FIELDS(SHOP_DIA_PRESENT_PURCHASE_REQ, presentId)
};

/// In the shops for points and for money.
struct SHOP_PRODUCT_PURCHASE_REQ
{
    int productId = 0;
    int amount = 1;
    FIELDS(SHOP_PRODUCT_PURCHASE_REQ, productId, amount)
};

struct SHOP_ITEM_PURCHASE_RES : ChangedRecords
{
    std::vector<Goods> item;
    bool box = false;
    FIELDS_AFTER(ChangedRecords, SHOP_ITEM_PURCHASE_RES, item, box)
};

struct SHOP_UTILITY_PURCHASE_REQ
{
    int utilityProductId = 0;
    int times = 1;
    FIELDS(SHOP_UTILITY_PURCHASE_REQ, utilityProductId, times)
};

struct SHOP_ALMIGHTYTICKET_PURCHASE_REQ
{
    int amount = 1;
    FIELDS(SHOP_ALMIGHTYTICKET_PURCHASE_REQ, amount)
};

struct EVENT_SHOP_PURCHASE_REQ
{
    int eventId = 0, eventShopId = 0, eventShopItemId = 0;
    int count = 1;
    FIELDS(EVENT_SHOP_PURCHASE_REQ, eventId, eventShopId, eventShopItemId, count)
};

}
