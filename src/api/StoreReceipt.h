// The receipt that the phone's store gives for a purchase, in the form in which the game server takes it: Base64 of its JSON.
#pragma once

#include "platform/Fields.h"

namespace ziz {

struct AndroidPurchase
{
    std::string orderId;
    std::string packageName;
    std::string productId;
    int64_t purchaseTime = 0;  ///< milliseconds since 1970
    int purchaseState = 0;
    std::string purchaseToken;
    int quantity = 1;
    bool acknowledged = false;

    FIELDS(AndroidPurchase, orderId, packageName, productId, purchaseTime, purchaseState, purchaseToken, quantity, acknowledged)
};

struct AndroidReceipt
{
    AndroidPurchase purchase;
    std::string signature;  ///< Base64, of the purchase as JSON

    FIELDS(AndroidReceipt, purchase, signature)
};

}
