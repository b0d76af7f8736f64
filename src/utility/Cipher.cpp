#include "utility/Cipher.h"

#include "platform/Log.h"
#include "utility/Base64.h"
#include "utility/Rijndael.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

namespace Extensions {

namespace {

constexpr size_t BlockSize = 16;

// Whoever reads files written under a password needs the same two values.
constexpr std::array<uint8_t, 16> Salt = {0x51, 0x65, 0x76, 0x61, 0x72, 0x72, 0x6f, 0x2e, 0x9d, 0x1c, 0x47, 0xe2, 0x38, 0xb0, 0x6a, 0xf5};
constexpr int Iterations = 64;

EVP_CIPHER const* CipherFor(size_t keySize)
{
    switch (keySize)
    {
        case 16: return EVP_aes_128_cbc();
        case 24: return EVP_aes_192_cbc();
        case 32: return EVP_aes_256_cbc();
    }
    throw std::invalid_argument(fmt::format("an AES key has 16, 24 or 32 bytes, not {}", keySize));
}

Bytes Run(ByteView input, AesCryptoKey const& key, bool encrypt)
{
    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    Bytes output(input.size() + BlockSize);
    int size = 0, rest = 0;
    if (!EVP_CipherInit_ex(context.get(), CipherFor(key.Key().size()), nullptr, key.Key().data(), key.Iv().data(), encrypt)
        || !EVP_CipherUpdate(context.get(), output.data(), &size, input.data(), int(input.size()))
        || !EVP_CipherFinal_ex(context.get(), output.data() + size, &rest))
        throw CipherError("the content does not decipher under this key");

    output.resize(size_t(size + rest));
    return output;
}

std::string Translate(std::string text, std::string_view from, std::string_view to)
{
    for (char& c : text)
        if (auto place = from.find(c); place != from.npos)
            c = to[place];
    return text;
}

}

Bytes RandomBytes(size_t count)
{
    Bytes bytes(count);
    if (RAND_bytes(bytes.data(), int(count)) != 1)
        throw std::runtime_error("the system gives no random bytes");
    return bytes;
}

AesCryptoKey::AesCryptoKey(std::string_view password)
    : key(32), iv(BlockSize)
{
    if (password.empty())
        throw std::invalid_argument("Require password string.");

    std::array<uint8_t, 48> derived;
    if (!PKCS5_PBKDF2_HMAC_SHA1(password.data(), int(password.size()), Salt.data(), int(Salt.size()), Iterations,
                                int(derived.size()), derived.data()))
        throw std::runtime_error("cannot derive a key from a password");
    std::copy_n(derived.begin(), key.size(), key.begin());
    std::copy_n(derived.begin() + key.size(), iv.size(), iv.begin());
}

AesCryptoKey::AesCryptoKey(ByteView key, ByteView iv)
    : key(key.begin(), key.end()), iv(iv.begin(), iv.end())
{
    if (key.empty() || iv.empty())
        throw std::invalid_argument("Require key and iv string.");
    CipherFor(key.size());
    if (iv.size() != BlockSize)
        throw std::invalid_argument(fmt::format("an AES IV has {} bytes, not {}", BlockSize, iv.size()));
}

namespace AESExtension {

Bytes Encrypt(ByteView content, AesCryptoKey const& key)
{
    return content.empty() ? Bytes() : Run(content, key, true);
}

Bytes Decrypt(ByteView ciphertext, AesCryptoKey const& key)
{
    return ciphertext.empty() ? Bytes() : Run(ciphertext, key, false);
}

std::string EncryptText(std::string_view text, AesCryptoKey const& key, bool escape)
{
    auto encoded = Base64::Encode(Encrypt(text, key));
    return escape ? Translate(std::move(encoded), "+/", "-_") : encoded;
}

std::string DecryptText(std::string_view text, AesCryptoKey const& key, bool escape)
{
    auto encoded = escape ? Translate(std::string(text), "-_", "+/") : std::string(text);
    auto content = Decrypt(Base64::Decode(encoded), key);
    while (!content.empty() && content.back() == 0)
        content.pop_back();
    return std::string(AsText(content));
}

}

namespace AES {

namespace {

template <class Work>
auto OrNone(Work decrypt) -> std::optional<decltype(decrypt())>
{
    try
    {
        return decrypt();
    }
    catch (CipherError const& error)
    {
        LogError("AES: {}", error.what());
        return std::nullopt;
    }
}

}

Bytes Encrypt(ByteView content, ByteView iv, ByteView key)
{
    return Run(content, AesCryptoKey(key, iv), true);
}

std::optional<Bytes> Decrypt(ByteView ciphertext, ByteView iv, ByteView key)
{
    AesCryptoKey cryptoKey(key, iv);
    return OrNone([&] { return Run(ciphertext, cryptoKey, false); });
}

Bytes EncryptString(std::string_view text, std::string_view iv, std::string_view key)
{
    return Rijndael256::Encrypt(text, iv, key);
}

std::optional<std::string> DecryptString(ByteView ciphertext, std::string_view iv, std::string_view key)
{
    return OrNone([&] { return std::string(AsText(Rijndael256::Decrypt(ciphertext, iv, key))); });
}

}

}
