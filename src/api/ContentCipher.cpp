#include "api/ContentCipher.h"

#include "utility/Base64.h"
#include "utility/Cipher.h"

#include <openssl/sha.h>

namespace ziz::ContentCipher {

namespace {

constexpr size_t saltSize = 16, passwordSize = 32, keySize = 32, ivSize = 16;

Bytes Digest(Bytes const& bytes)
{
    Bytes digest(SHA256_DIGEST_LENGTH);
    SHA256(bytes.data(), bytes.size(), digest.data());
    return digest;
}

AesCryptoKey KeyOf(ByteView salt, std::string_view password)
{
    if (password.size() < passwordSize)
        throw CipherError("the session has no refresh token that content can be enciphered with");

    Bytes block(password.begin(), password.begin() + passwordSize);
    block.insert(block.end(), salt.begin(), salt.end());
    auto first = Digest(block);
    auto material = first;
    material.insert(material.end(), block.begin(), block.end());
    auto second = Digest(material);
    return {ByteView(first).first(keySize), ByteView(second).first(ivSize)};
}

Bytes Unpack(Bytes const& packed, size_t maxSize)
try
{
    return Deflate::Decompress(packed, maxSize);
}
catch (std::runtime_error const& error)
{
    throw CipherError(error.what());
}

Bytes Decode(std::string_view content)
try
{
    return Base64::Decode(content);
}
catch (std::invalid_argument const& error)
{
    throw CipherError(error.what());
}

}

std::string Encrypt(std::string_view json, std::string_view password)
{
    auto content = RandomBytes(saltSize);
    auto enciphered = AESExtension::Encrypt(Deflate::Compress(json), KeyOf(content, password));
    content.insert(content.end(), enciphered.begin(), enciphered.end());
    return Base64::Encode(content);
}

std::string Decrypt(std::string_view content, std::string_view password, size_t maxSize)
{
    auto bytes = Decode(content);
    if (bytes.size() < saltSize)
        throw CipherError("enciphered content is cut off");
    ByteView all(bytes);
    auto plain = Unpack(AESExtension::Decrypt(all.subspan(saltSize), KeyOf(all.first(saltSize), password)), maxSize);
    return std::string(AsText(plain));
}

}
