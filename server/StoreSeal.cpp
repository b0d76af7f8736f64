#include "server/StoreSeal.h"

#include "framework/settings/ProjectSettings.h"
#include "platform/DateTime.h"
#include "platform/Json.h"
#include "platform/Log.h"
#include "utility/Base64.h"
#include "utility/Cipher.h"
#include "utility/File.h"
#include "utility/Hash.h"

#include <openssl/evp.h>
#include <openssl/x509.h>

namespace server {

namespace {

std::shared_ptr<EVP_PKEY> Own(EVP_PKEY* key)
{
    if (!key)
        throw std::runtime_error("the store's key can't be read");
    return {key, &EVP_PKEY_free};
}

std::shared_ptr<EVP_PKEY> StoresKey(Bytes const& der)
{
    auto const* begin = der.data();
    return Own(d2i_PUBKEY(nullptr, &begin, long(der.size())));
}

/// A new one if there is none, or only a damaged one.
std::shared_ptr<EVP_PKEY> StandInsKey(std::filesystem::path const& file)
{
    if (auto const stored = ReadFileIfExists(file))
    {
        auto const* begin = stored->data();
        if (auto* known = d2i_AutoPrivateKey(nullptr, &begin, long(stored->size())))
            return Own(known);
    }
    auto key = Own(EVP_PKEY_Q_keygen(nullptr, nullptr, "ED25519"));
    Bytes der(size_t(i2d_PrivateKey(key.get(), nullptr)));
    auto* begin = der.data();
    i2d_PrivateKey(key.get(), &begin);
    ReplaceFile(file, der, FileAccess::Private);
    return key;
}

using Context = std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)>;

bool IsSigned(std::string const& text, ByteView signature, EVP_PKEY* key)
{
    Context const context(EVP_MD_CTX_new(), &EVP_MD_CTX_free);
    return EVP_DigestVerifyInit(context.get(), nullptr, nullptr, nullptr, key) == 1
        && EVP_DigestVerify(context.get(), signature.data(), signature.size(), reinterpret_cast<uint8_t const*>(text.data()), text.size()) == 1;
}

Bytes Sign(std::string const& text, EVP_PKEY* key)
{
    Context const context(EVP_MD_CTX_new(), &EVP_MD_CTX_free);
    Bytes signature(size_t(EVP_PKEY_get_size(key)));
    size_t size = signature.size();
    if (EVP_DigestSignInit(context.get(), nullptr, nullptr, nullptr, key) != 1
        || EVP_DigestSign(context.get(), signature.data(), &size, reinterpret_cast<uint8_t const*>(text.data()), text.size()) != 1)
        throw std::runtime_error("the purchase can't be signed");
    signature.resize(size);
    return signature;
}

}

StoreSeal::StoreSeal(std::filesystem::path const& folder)
{
    auto const known = KeyInfo::Instance().Read(&KeyInfo::storePublicKey);
    isStandIn = known.empty();
    key = isStandIn ? StandInsKey(folder / "store.key") : StoresKey(Base64::Decode(known));
}

std::optional<AndroidPurchase> StoreSeal::Read(std::string_view receipt) const
try
{
    auto const read = FromJson<AndroidReceipt>(AsText(Base64::Decode(receipt)));
    return IsSigned(ToJson(read.purchase), Base64::Decode(read.signature), key.get()) ? std::optional(read.purchase) : std::nullopt;
}
catch (std::exception const& error)
{
    LogWarning("This is no receipt: {}", error.what());
    return std::nullopt;
}

std::string StoreSeal::Sell(std::string_view sku) const
{
    if (!isStandIn)
        throw std::logic_error("the store sells by itself");
    auto const now = std::chrono::duration_cast<std::chrono::milliseconds>(DateTime::Now().ToUnix());
    auto const token = ToHex(RandomBytes(16));
    AndroidPurchase const purchase{.orderId = token, .packageName = "qevarro", .productId = std::string(sku), .purchaseTime = now.count(), .purchaseToken = token};
    return Base64::Encode(ToJson(AndroidReceipt{purchase, Base64::Encode(Sign(ToJson(purchase), key.get()))}));
}

}
