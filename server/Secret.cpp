#include "server/Secret.h"

#include "utility/Base64.h"
#include "utility/Cipher.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>

namespace server::Secret {

namespace {

using namespace Extensions;

// The secrets are long random texts made by devices, so that a few thousand rounds are plenty.
constexpr int rounds = 5000;
constexpr size_t saltSize = 16, hashSize = 32;

Bytes SaltAndHash(std::string_view secret, ByteView salt)
{
    Bytes result(salt.begin(), salt.end());
    result.resize(saltSize + hashSize);
    PKCS5_PBKDF2_HMAC(secret.data(), int(secret.size()), result.data(), saltSize, rounds, EVP_sha256(), hashSize,
                      result.data() + saltSize);
    return result;
}

}

std::string Hash(std::string_view secret)
{
    return Base64::Encode(SaltAndHash(secret, RandomBytes(saltSize)));
}

bool IsRight(std::string_view secret, std::string_view stored)
{
    auto expected = Base64::Decode(stored);
    if (expected.size() != saltSize + hashSize)
        return false;
    auto given = SaltAndHash(secret, ByteView(expected).first(saltSize));
    return CRYPTO_memcmp(given.data(), expected.data(), expected.size()) == 0;
}

}
