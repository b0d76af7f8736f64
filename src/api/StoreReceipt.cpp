#include "api/StoreReceipt.h"

#include "platform/Json.h"
#include "platform/Log.h"
#include "utility/Base64.h"
#include "utility/Hash.h"

namespace ziz {

namespace {

struct AndroidReceipt
{
    AndroidPurchase purchase;
    std::string signature;
    FIELDS(AndroidReceipt, purchase, signature)
};

std::string Sign(AndroidPurchase const& purchase, AesCryptoKey const& key)
{
    return AESExtension::EncryptText(Sha256(ToJson(purchase)), key);
}

}

std::string MakeReceipt(AndroidPurchase const& purchase, AesCryptoKey const& key)
{
    return Base64::Encode(ToJson(AndroidReceipt{purchase, Sign(purchase, key)}));
}

std::optional<AndroidPurchase> ReadReceipt(std::string_view receipt, AesCryptoKey const& key)
try
{
    auto const read = FromJson<AndroidReceipt>(AsText(Base64::Decode(receipt)));
    return read.signature == Sign(read.purchase, key) ? std::optional(read.purchase) : std::nullopt;
}
catch (std::exception const& error)
{
    LogWarning("This is no receipt: {}", error.what());
    return std::nullopt;
}

}
