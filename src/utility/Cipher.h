// AES-CBC with PKCS#7 padding. One key always gives the same ciphertext for the same content.
#pragma once

#include "platform/Bytes.h"

namespace Extensions {

Bytes RandomBytes(size_t count);

/// Content that was not enciphered under this key, or was damaged since.
struct CipherError : std::runtime_error
{
    using runtime_error::runtime_error;
};

/// A key of 16, 24 or 32 bytes and an IV of 16.
class AesCryptoKey
{
public:
    /// Derives both from a password.
    explicit AesCryptoKey(std::string_view password);
    AesCryptoKey(ByteView key, ByteView iv);

    Bytes const& Key() const { return key; }
    Bytes const& Iv() const { return iv; }

private:
    Bytes key;
    Bytes iv;
};

/// May be used from any thread.
namespace AESExtension {

/// Nothing gives nothing.
Bytes Encrypt(ByteView content, AesCryptoKey const& key);
Bytes Decrypt(ByteView ciphertext, AesCryptoKey const& key);

/// As Base64 text; `escape` makes it fit for URLs and file names.
std::string EncryptText(std::string_view text, AesCryptoKey const& key, bool escape = false);
std::string DecryptText(std::string_view text, AesCryptoKey const& key, bool escape = false);

}

/// What the content exchanged with the game server is enciphered with.
namespace AES {

/// Wrong lengths of `iv` or `key` throw.
Bytes Encrypt(ByteView content, ByteView iv, ByteView key);

/// Content that doesn't decipher under the key is logged and gives none.
std::optional<Bytes> Decrypt(ByteView ciphertext, ByteView iv, ByteView key);

/// The same with blocks of 256 bits: `iv` and `key` have 32 bytes each.
Bytes EncryptString(std::string_view text, std::string_view iv, std::string_view key);
std::optional<std::string> DecryptString(ByteView ciphertext, std::string_view iv, std::string_view key);

}

}
