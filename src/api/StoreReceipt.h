// The receipt that the phone's store gives for a purchase, in the form in which the game server takes it.
#pragma once

#include "platform/Fields.h"
#include "utility/Cipher.h"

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

std::string MakeReceipt(AndroidPurchase const& purchase, AesCryptoKey const& key);
/// None if the text is no receipt, or not one of the store that has this key.
std::optional<AndroidPurchase> ReadReceipt(std::string_view receipt, AesCryptoKey const& key);

}
